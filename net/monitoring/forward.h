// The classes of this folder, for headers that only refer to them.
#pragma once

namespace OrvexNet {

class HttpSpan;
class IFirebaseTraceFactory;
class IMonitoringConfiguration;
class MonitoringService;
class Record;
class SfcSpan;

}  // namespace OrvexNet
