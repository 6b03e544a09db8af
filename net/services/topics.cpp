#include "net/services/topics.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

namespace {

const SfcCommand<LocalDirectMessageRequest> DIRECT("c.dl", {.Critical = CriticalLevel::Low});
const SfcServerMessage<LocalDirectMessageReceived> DIRECT_RECEIVED("c.dlr");
const SfcCommand<TopicCreateAndSubscribeRequest> SUBSCRIBE("c.blc");
const SfcCommand<TopicUnsubscribeRequest> UNSUBSCRIBE("c.bllv");
const SfcCommand<TopicDoExistsRequest> EXISTS("c.ble");
const SfcCommand<TopicListRequest> LIST("c.bll");
const SfcCommand<TopicListUsersRequest> LIST_USERS("c.blu");
const SfcCommand<TopicSizeRequest> SIZE("c.bli");
const SfcCommand<TopicPublishMessageRequest> PUBLISH("c.bls");
const SfcServerMessage<TopicPublishMessageReceived> PUBLISHED("c.blsr");
const SfcServerMessage<TopicSubscribeReceived> SUBSCRIBED("c.blrj");
const SfcServerMessage<TopicUnsubscribeReceived> UNSUBSCRIBED("c.blrl");
const SfcServerMessage<TopicDeleted> DELETED("c.blrd");

}  // namespace

void LocalDirectMessageResponse::Describe(Engine::Fields& fields) {
  fields("c", ReceiverUserConnected);
  SfcResponse::Describe(fields);
}
void LocalDirectMessageRequest::Describe(Engine::Fields& fields) {
  fields("a", AccountId);
  fields("m", Message);
  SfcRequestFor::Describe(fields);
}
void LocalDirectMessageReceived::Describe(Engine::Fields& fields) {
  fields("a", SenderAccountId);
  fields("m", Message);
}

template <class Answer>
void TopicRequest<Answer>::Describe(Engine::Fields& fields) {
  fields("k", TopicKey);
  SfcRequestFor<Answer>::Describe(fields);
}
template class TopicRequest<TopicCreateAndSubscribeResponse>;
template class TopicRequest<TopicUnsubscribeResponse>;
template class TopicRequest<TopicDoExistsResponse>;
template class TopicRequest<TopicPublishMessageResponse>;
template class TopicRequest<TopicListUsersResponse>;
template class TopicRequest<TopicSizeResponse>;

void TopicCreateAndSubscribeRequest::Describe(Engine::Fields& fields) {
  fields("l", MaxUsersCount, Engine::Optional{});
  TopicRequest::Describe(fields);
}
void TopicPublishMessageRequest::Describe(Engine::Fields& fields) {
  fields("m", Message);
  TopicRequest::Describe(fields);
}

void TopicExistence::Describe(Engine::Fields& fields) {
  fields("e", IsTopicExists);
  SfcResponse::Describe(fields);
}
void Topic::Describe(Engine::Fields& fields) {
  fields("k", TopicKey);
  fields("t", TopicType);
}
void TopicListResponse::Describe(Engine::Fields& fields) {
  fields("l", TopicsList);
  SfcResponse::Describe(fields);
}
void TopicListUsersResponse::Describe(Engine::Fields& fields) {
  fields("a", AccountIds);
  SfcResponse::Describe(fields);
}
void TopicSizeResponse::Describe(Engine::Fields& fields) {
  fields("sz", Size);
  SfcResponse::Describe(fields);
}

void TopicEvent::Describe(Engine::Fields& fields) { fields("k", TopicKey); }
void TopicPublishMessageReceived::Describe(Engine::Fields& fields) {
  fields("m", Message);
  fields("a", SenderAccountId);
  TopicEvent::Describe(fields);
}
void TopicSubscribeReceived::Describe(Engine::Fields& fields) {
  fields("a", SubscribingAccountId);
  TopicEvent::Describe(fields);
}
void TopicUnsubscribeReceived::Describe(Engine::Fields& fields) {
  fields("a", UnsubscribingAccountId);
  TopicEvent::Describe(fields);
}

}  // namespace OrvexNet
