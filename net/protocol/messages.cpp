#include "net/protocol/messages.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

namespace {

const SfcServerMessage<HandshakeResponse> HANDSHAKE("SFC.handshake");
const SfcCommand<KeepAliveRequest> KEEP_ALIVE("c.gs");
const SfcServerMessage<BumpResponse> BUMP("c.ab");
const SfcServerMessage<KickResponse> KICK("c.ak");
const SfcServerMessage<ThirdPartyBumpResponse> THIRD_PARTY_BUMP("c.af");
const SfcServerMessage<GameUpdateToken> GAME_UPDATE_TOKEN("c.gtk");

}  // namespace

void HandshakeRequest::Describe(Engine::Fields& fields) {
  fields("api", ApiVersion);
  fields("bin", Bin);
  fields("cl", ClientType);
  fields("rt", ReconnectionToken, Engine::Optional{});
}

void GameUpdateToken::Describe(Engine::Fields& fields) {
  fields("tk", Token);
  fields("s", SequenceId);
}

}  // namespace OrvexNet
