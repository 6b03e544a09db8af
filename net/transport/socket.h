// A system socket in non-blocking mode, closed with its last owner.
#pragma once
#include <atomic>
#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/error.h"
#include "engine/core/ptr.h"

namespace OrvexNet {

// The same numbers on every system.
enum class SocketErrorCode : int32_t {
  Unknown = -1,
  AccessDenied = 10013,
  TooManyOpenSockets = 10024,
  WouldBlock = 10035,
  InProgress = 10036,
  AddressAlreadyInUse = 10048,
  AddressNotAvailable = 10049,
  NetworkDown = 10050,
  NetworkUnreachable = 10051,
  ConnectionAborted = 10053,
  ConnectionReset = 10054,
  NotConnected = 10057,
  Shutdown = 10058,
  TimedOut = 10060,
  ConnectionRefused = 10061,
  HostUnreachable = 10065,
  HostNotFound = 11001,
};

class SocketError : public Engine::Error {
 public:
  explicit SocketError(SocketErrorCode code);
  // From the system's error number, with what failed before its text.
  static SocketError FromSystem(int number, const std::string& before = "");

  const SocketErrorCode Code;

 private:
  SocketError(SocketErrorCode code, const std::string& message) : Error(message), Code(code) {}
};

class Socket {
 public:
  // Takes over a connected or listening system socket.
  explicit Socket(int handle);
  ~Socket() { Close(); }
  Socket(const Socket&) = delete;
  Socket& operator=(const Socket&) = delete;

  // Begins to connect to a numeric address. Writable means that it has been decided: ConnectError tells how.
  static Engine::Ptr<Socket> Connect(const std::string& address, uint16_t port);
  // The error with which the connecting ended, or none.
  std::optional<SocketError> ConnectError() const;
  // Accepts connections of this machine alone. Port 0 takes a free one.
  static Engine::Ptr<Socket> ListenOnLoopback(uint16_t port);
  // Keeps a free port of this machine for listeners that come and go. Between them, clients are refused
  // there, and nobody else gets it. It is the wanted one, unless that is taken.
  static Engine::Ptr<Socket> KeepPortOnLoopback(uint16_t wanted = 0);
  uint16_t Port() const;
  // Gives the port back although the socket lives on. Any thread.
  void StopListening();

  // Small messages leave at once instead of waiting for company.
  void SendAtOnce();
  // Closing tells the peer that the connection broke, and drops what was not sent yet.
  void ResetOnClose();
  // Forgets what has come and wasn't read. Closing with unread bytes would break the connection as a reset
  // does, and lose what the peer has yet to get.
  void DropReceived();
  // Whoever waits for this socket is told that it was cancelled. Belongs to the socket thread, which alone
  // may be sure that nobody waits for a number that the system gives to another socket next.
  void Close();

  // -1 once it is closed.
  int Handle() const { return _handle; }

 private:
  std::atomic<int> _handle;
  Engine::Ptr<Socket> _claim;  // on a kept port
};

}  // namespace OrvexNet
