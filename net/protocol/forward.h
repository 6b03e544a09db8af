// The names of the session protocol, for headers that only mention them.
#pragma once

namespace OrvexNet {

class GameServerMap;
class PendingRequest;
class SessionValue;
class SfcRequest;
class SfcResponse;
class SfcServerEvent;
struct SfcCriticalRetryArgs;

}  // namespace OrvexNet
