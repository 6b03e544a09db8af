// The messages that the session protocol itself sends and understands, below the game's commands.
#pragma once
#include <string>

#include "net/protocol/sfc_request.h"

namespace OrvexNet {

// The first message of a connection. It travels without a command around it.
class HandshakeRequest : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;

  std::string ApiVersion = "0.6.0";
  bool Bin = true;
  std::string ClientType = "Native-C++-::";
  std::string ReconnectionToken;
};
class HandshakeResponse : public SfcServerEvent {};

class KeepAliveResponse : public SfcResponse {};
class KeepAliveRequest : public SfcRequestFor<KeepAliveResponse> {
 public:
  bool CanBeRateLimited() const override { return false; }
  bool RequiresLogin() const override { return false; }
};

// Another device logged in to the account.
class BumpResponse : public SfcServerEvent {};
class KickResponse : public SfcServerEvent {};
// The external account was taken over by another device.
class ThirdPartyBumpResponse : public SfcServerEvent {};

class GameUpdateToken : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;

  std::string Token;
  int64_t SequenceId = 0;
};

}  // namespace OrvexNet
