#include "net/services/chat_messages.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

using Engine::Optional;

namespace {

const SfcCommand<SubscribeToChannelRequest> SUBSCRIBE("c.fsc");
const SfcCommand<PostMessageRequest> POST("c.fpm");
const SfcCommand<GetMessageHistoryRequest> GET_HISTORY("c.fmh");
const SfcCommand<ReportMessageRequest> REPORT("c.frm");
const SfcServerMessage<UserMessageEvent> MESSAGE("c.fum");
const SfcServerMessage<SystemMessageEvent> NOTICE("c.fsm");
const SfcServerMessage<MessageHistoryEvent> HISTORY("c.fhm");

}  // namespace

std::span<const Engine::EnumerationName> NamesOf(ChatResult) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "S"}, {1, "X"}, {2, "T"}, {3, "W"}};
  return NAMES;
}

void ChatResponse::Describe(Engine::Fields& fields) {
  fields("r", Result);
  SfcResponse::Describe(fields);
}

bool ChatResponse::IsValid() {
  if (!SfcResponse::IsValid()) return false;
  if (Result == ChatResult::Success) return true;
  const std::string_view code = NamesOf(Result)[static_cast<size_t>(Result)].Name;
  Error = std::make_exception_ptr(
      Engine::Error("The chat refuses the request with \"" + std::string(code) + "\"."));
  return false;
}

void SubscribeToChannelRequest::Describe(Engine::Fields& fields) {
  fields("cr", Keys);
  SfcRequestFor::Describe(fields);
}

void PostMessageResponse::Describe(Engine::Fields& fields) {
  fields("i", Id);
  ChatResponse::Describe(fields);
}

void PostMessageRequest::Describe(Engine::Fields& fields) {
  fields("t", Key);
  fields("m", Text);
  fields("l", Language, Optional{});
  SfcRequestFor::Describe(fields);
}

void GetMessageHistoryRequest::Describe(Engine::Fields& fields) {
  fields("t", Key);
  fields("pt", Page, Optional{});
  SfcRequestFor::Describe(fields);
}

void ReportMessageRequest::Describe(Engine::Fields& fields) {
  fields("m", MessageId);
  fields("cr", Key);
  fields("c", Category);
  fields("d", AdditionalInfo);
  SfcRequestFor::Describe(fields);
}

void ChatText::Describe(Engine::Fields& fields) {
  fields("i", Id);
  fields("cr", Room);
  fields("d", Posted);
  fields("sa", Sender);
  fields("m", Text);
}

void ChatNotice::Describe(Engine::Fields& fields) {
  fields("i", Id);
  fields("cr", Room);
  fields("d", Posted);
  fields("t", Type);
  fields("p", About);
}

void MessageHistoryEvent::Describe(Engine::Fields& fields) {
  fields("pt", NextPage, Optional{});
  fields("ml", Messages);
  fields("sml", Notices);
}

}  // namespace OrvexNet
