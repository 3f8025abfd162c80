const jobs = ['Replace the pump filter', 'Read the meters in the east wing', 'Repair the door of lift 2'];

const today = {
  openJobs: jobs.length,
  job: '',
  next() {
    this.job = jobs[jobs.length - this.openJobs];
    return 'job';
  },
  done() {
    this.openJobs -= 1;
    return '__back';
  },
};

phoneBridge.model.define({ variables: { today } });

// The office sends more work while the page is open.
setInterval(() => {
  if (jobs.length < 20) {
    phoneBridge.model.change(() => {
      jobs.push(`Visit customer ${jobs.length + 1}`);
      today.openJobs += 1;
    });
  }
}, 20000);
