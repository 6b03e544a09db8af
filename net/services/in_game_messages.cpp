#include "net/services/in_game_messages.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

namespace {
const SfcCommand<InGameMessagesConsumeRequest> CONSUME("c.mc", {.Critical = CriticalLevel::Low});
const SfcCommand<InGameMessagesReadRequest> READ("c.mr");
}  // namespace

void InGameMessage::Describe(Engine::Fields& fields) {
  fields("id", MsgId);
  fields("f", FromId);
  fields("st", Status);
  fields("p", Priority);
  fields("c", Content);
  fields("dp", DatePosted);
  fields("de", DateExpires);
  fields("fo", Folder);
}

void InGameMessagesConsumeRequest::Describe(Engine::Fields& fields) {
  fields("id", MsgId);
  SfcRequestFor::Describe(fields);
}

void InGameMessagesReadRequest::Describe(Engine::Fields& fields) {
  fields("id", MsgId);
  SfcRequestFor::Describe(fields);
}

}  // namespace OrvexNet
