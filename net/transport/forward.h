// Names of the transport, for headers that only refer to them.
#pragma once
#include <cstdint>

namespace OrvexNet {

class ConnectionManager;
class IConnection;
class IConnectionManager;
class IDnsResolver;
class Listener;
class Socket;
class SocketManager;
class SocketScheduler;
class TlsContext;
struct ConnectionIdleHandler;
struct ConnectionMetrics;
enum class CloseType : uint32_t;

}  // namespace OrvexNet
