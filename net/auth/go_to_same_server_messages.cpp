#include "net/auth/go_to_same_server_messages.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

using Engine::Optional;

namespace {

const SfcCommand<GtssRequestOut> REQUEST("c.jm");
const SfcServerMessage<GtssRequestForward> REQUEST_FORWARD("c.jmf");
const SfcCommand<GtssResponseOut> RESPONSE("c.jr");
const SfcServerMessage<GtssResponseForward> RESPONSE_FORWARD("c.jrf");
const SfcCommand<GtssCancel> CANCEL("c.ja");

}  // namespace

void GtssRequestIn::Describe(Engine::Fields& fields) {
  fields("u", Uuid, Optional{});
  fields("ttl", TimeOut, Optional{});
  SfcResponse::Describe(fields);
}

void GtssRequestOut::Describe(Engine::Fields& fields) {
  fields("d", AccountIds);
  fields("st", State);
  SfcRequestFor::Describe(fields);
}

void GtssRequestForward::Describe(Engine::Fields& fields) {
  fields("rm", RequestMaker);
  fields("d", DestinationIds);
  fields("st", State);
  fields("u", Uuid);
  fields("ttl", TimeOut);
  SfcServerEvent::Describe(fields);
}

void GtssResponseOut::Describe(Engine::Fields& fields) {
  fields("rm", RequestMaker);
  fields("an", Answer);
  fields("st", State);
  fields("u", Uuid);
  SfcRequestFor::Describe(fields);
}

void GtssAnswer::Describe(Engine::Fields& fields) {
  fields("st", State);
  fields("d", AccountId);
  fields("an", Answer);
}

void GtssResponseForward::Describe(Engine::Fields& fields) {
  fields("rm", RequestMaker);
  fields("u", Uuid);
  fields("tk", Token, Optional{});
  fields("al", Answers, Optional{});
  SfcServerEvent::Describe(fields);
}

void GtssCancelResponse::Describe(Engine::Fields& fields) {
  fields("r", Result, Optional{});
  SfcResponse::Describe(fields);
}

void GtssCancel::Describe(Engine::Fields& fields) {
  fields("u", Uuid);
  SfcRequestFor::Describe(fields);
}

}  // namespace OrvexNet
