#include "net/services/in_game_messages.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

namespace {
const SfcCommand<InGameMessagesConsumeRequest> CONSUME("c.mc", {.Critical = CriticalLevel::Low});
const SfcCommand<InGameMessagesReadRequest> READ("c.mr");
const SfcCommand<InGameMessagesGetRequest> GET("c.mg");
const SfcCommand<InGameMessagesSendRequest> SEND("c.mn", {.Critical = CriticalLevel::Low});
const SfcCommand<InGameMessagesSendSelfRequest> SEND_SELF("c.ms", {.Critical = CriticalLevel::Low});
const SfcCommand<InGameMessagesSendFriendsRequest> SEND_FRIENDS("c.mf", {.Critical = CriticalLevel::Low});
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

void InGameMessagesGetResponse::Describe(Engine::Fields& fields) {
  fields("nm", NumMessages);
  fields("m", Messages);
  SfcResponse::Describe(fields);
}

void InGameMessagesGetRequest::Describe(Engine::Fields& fields) {
  fields("m", NumMax);
  fields("fo", Folder, Engine::Optional{});
  SfcRequestFor::Describe(fields);
}

template <class Answer>
void InGameMessagesBaseSendRequest<Answer>::Describe(Engine::Fields& fields) {
  fields("p", Priority);
  fields("de", DateExpires);
  fields("dd", DateDies);
  fields("c", Content);
  fields("r", _refId);
  fields("fo", Folder, Engine::Optional{});
  SfcRequestFor<Answer>::Describe(fields);
}
template class InGameMessagesBaseSendRequest<InGameMessagesSendResponse>;
template class InGameMessagesBaseSendRequest<InGameMessagesSendSelfResponse>;
template class InGameMessagesBaseSendRequest<InGameMessagesSendFriendsResponse>;

void InGameMessagesSendRequest::Describe(Engine::Fields& fields) {
  fields("t", TargetId);
  InGameMessagesBaseSendRequest::Describe(fields);
}

}  // namespace OrvexNet
