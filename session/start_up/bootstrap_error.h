// Why a start-up failed. BootstrapErrorHandler shows the player what belongs to each kind.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "net/protocol/disconnection.h"

namespace Zal {

class IBootstrapError : public Engine::Object {};

// A module met with an error that it didn't expect.
class BootstrapException : public IBootstrapError {
 public:
  explicit BootstrapException(std::exception_ptr exception) : Exception(std::move(exception)) {}
  const std::exception_ptr Exception;
};

// The networking framework couldn't log in.
class OrvexNetBootstrapFailed : public IBootstrapError {
 public:
  explicit OrvexNetBootstrapFailed(std::exception_ptr error) : Error(std::move(error)) {}
  const std::exception_ptr Error;
};

// The list of the content can't be had.
class AssetsDatabaseLoadFailed : public IBootstrapError {
 public:
  explicit AssetsDatabaseLoadFailed(std::string error) : Error(std::move(error)) {}
  explicit AssetsDatabaseLoadFailed(std::exception_ptr exception) : Exception(std::move(exception)) {}
  const std::string Error;
  const std::exception_ptr Exception;
};

// Client and game server speak different protocols.
class InvalidServerProtocol : public IBootstrapError {
 public:
  InvalidServerProtocol(uint32_t configurationProtocol, int64_t serverProtocol)
      : ConfigurationProtocol(configurationProtocol), ServerProtocol(serverProtocol) {}
  const uint32_t ConfigurationProtocol;
  const int64_t ServerProtocol;
};

struct InvalidAuthoredDataUnit {
  std::string UnitName;
};
// Units of the authored data are missing.
class InvalidAuthoredData : public IBootstrapError {
 public:
  explicit InvalidAuthoredData(std::vector<InvalidAuthoredDataUnit> units) : Units(std::move(units)) {}
  const std::vector<InvalidAuthoredDataUnit> Units;
};

// Says no more than that it failed.
class DefaultBootstrapError : public IBootstrapError {};

// The game leaves a server that speaks another protocol.
class DisconnectionServerProtocolException : public OrvexNet::DisconnectionException {
 public:
  explicit DisconnectionServerProtocolException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Server protocol version does not match client's one.", cause) {}
};

}  // namespace Zal
