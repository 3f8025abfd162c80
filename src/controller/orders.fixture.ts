/** The task-flow files of a small feature, for tests. */
export const ordersFeature = {
  '/f/public_html/qivc-mobile-config.xml': `<?xml version="1.0" encoding="UTF-8"?>
<qivc-mobile-config xmlns="http://qiv.example/flows">
  <managed-bean><managed-bean-name>prefs</managed-bean-name><managed-bean-scope>application</managed-bean-scope></managed-bean>
  <managed-bean><managed-bean-name>cart</managed-bean-name><managed-bean-scope>view</managed-bean-scope></managed-bean>
  <view id="home"><page>home.zux</page></view>
  <view id="thanks"><page>/thanks.zux</page></view>
  <view id="sold-out"><page>/sold-out.zux</page></view>
  <method-call id="check-stock">
    <method>#{shop.hasStock}</method>
    <parameter><class>java.lang.String</class><value>#{shop.article}</value></parameter>
    <parameter><class>int</class><value>#{shop.count}</value></parameter>
    <return-value>#{shop.stock}</return-value>
    <outcome><to-string/></outcome>
  </method-call>
  <router id="by-size">
    <case><expression>#{shop.isLarge}</expression><outcome>large</outcome></case>
    <default-outcome>small</default-outcome>
  </router>
  <router id="circle"><default-outcome>again</default-outcome></router>
  <method-call id="pack"><method>#{shop.packOne}</method><outcome><fixed-outcome>packed</fixed-outcome></outcome></method-call>
  <router id="packing">
    <case><expression>#{shop.isPacked}</expression><outcome>ready</outcome></case>
    <default-outcome>next</default-outcome>
  </router>
  <task-flow-call id="order">
    <task-flow-reference><document>flows/order.xml</document><id>order</id></task-flow-reference>
    <input-parameter><name>count</name><value>#{shop.count}</value></input-parameter>
    <return-value><name>total</name></return-value>
  </task-flow-call>
  <control-flow-rule>
    <from-activity-id>home</from-activity-id>
    <control-flow-case><from-outcome>order</from-outcome><to-activity-id>order</to-activity-id><transition>flip</transition></control-flow-case>
    <control-flow-case><from-outcome>check</from-outcome><to-activity-id>check-stock</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>sort</from-outcome><to-activity-id>by-size</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>stay</from-outcome><to-activity-id>home</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>again</from-outcome><to-activity-id>circle</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>pack</from-outcome><to-activity-id>pack</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>lost</from-outcome><to-activity-id>nowhere</to-activity-id></control-flow-case>
  </control-flow-rule>
  <control-flow-rule>
    <from-activity-id>check-stock</from-activity-id>
    <control-flow-case><from-outcome>false</from-outcome><to-activity-id>sold-out</to-activity-id></control-flow-case>
  </control-flow-rule>
  <control-flow-rule>
    <from-activity-id>by-size</from-activity-id>
    <control-flow-case><from-outcome>large</from-outcome><to-activity-id>order</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>small</from-outcome><to-activity-id>thanks</to-activity-id></control-flow-case>
  </control-flow-rule>
  <control-flow-rule>
    <from-activity-id>pac*</from-activity-id>
    <control-flow-case><from-outcome>packed</from-outcome><to-activity-id>packing</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>next</from-outcome><to-activity-id>pack</to-activity-id></control-flow-case>
    <control-flow-case><from-outcome>ready</from-outcome><to-activity-id>thanks</to-activity-id></control-flow-case>
  </control-flow-rule>
  <control-flow-rule>
    <from-activity-id>c*</from-activity-id>
    <control-flow-case><from-outcome>again</from-outcome><to-activity-id>circle</to-activity-id></control-flow-case>
  </control-flow-rule>
  <control-flow-rule>
    <from-activity-id>order</from-activity-id>
    <control-flow-case><from-outcome>ordered</from-outcome><to-activity-id>thanks</to-activity-id></control-flow-case>
  </control-flow-rule>
</qivc-mobile-config>`,

  '/f/public_html/flows/order.xml': `<?xml version="1.0" encoding="UTF-8"?>
<qivc-mobile-config>
  <task-flow-definition id="order">
    <default-activity>form</default-activity>
    <initializer>#{orders.open}</initializer>
    <finalizer>#{orders.close}</finalizer>
    <input-parameter-definition><name>count</name><required/></input-parameter-definition>
    <return-value-definition><name>total</name><value>#{orders.total}</value></return-value-definition>
    <managed-bean><managed-bean-name>orders</managed-bean-name><managed-bean-scope>pageFlow</managed-bean-scope></managed-bean>
    <view id="form"><page>/order/form.zux</page></view>
    <view id="lines"><page>/order/lines.zux</page></view>
    <task-flow-return id="done"><outcome><name>ordered</name></outcome></task-flow-return>
    <task-flow-return id="cancelled"><outcome><name>cancelled</name></outcome></task-flow-return>
    <control-flow-rule>
      <from-activity-id>form</from-activity-id>
      <control-flow-case><from-outcome>lines</from-outcome><to-activity-id>lines</to-activity-id><transition>fade</transition></control-flow-case>
      <control-flow-case><from-outcome>cancel</from-outcome><if>#{orders.isLocked}</if><to-activity-id>form</to-activity-id></control-flow-case>
    </control-flow-rule>
    <control-flow-rule>
      <from-activity-id>*</from-activity-id>
      <control-flow-case><from-outcome>save</from-outcome><to-activity-id>done</to-activity-id></control-flow-case>
      <control-flow-case><from-outcome>cancel</from-outcome><to-activity-id>cancelled</to-activity-id></control-flow-case>
    </control-flow-rule>
  </task-flow-definition>
</qivc-mobile-config>`,
};
