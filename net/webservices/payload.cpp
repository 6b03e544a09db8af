#include "net/webservices/payload.h"

#include "engine/fields/fields.h"
#include "net/webservices/web_service_json.h"

namespace OrvexNet {

Engine::Ptr<Payload> Payload::Read(const Orvex::JsonValue& answer, const ResponseType& type) {
  const AnswerJson json;
  const auto payload = Engine::New<Payload>();
  json.ReadObject(answer, *payload);
  const Orvex::JsonValue* data = json.FindMember(answer, "data");
  if (data && !data->IsNull()) {
    payload->Data = type.New();
    json.ReadObject(*data, *payload->Data);
  }
  return payload;
}

Engine::Ptr<Payload> Payload::FromCache(Engine::Ptr<Engine::Object> data) {
  const auto payload = Engine::New<Payload>();
  payload->Data = std::move(data);
  return payload;
}

void Payload::Describe(Engine::Fields& fields) {
  fields("application", Application);
  fields("callUuid", CallUuid);
  fields("error", Error);
  fields("host", Host);
  fields("links", Links);
  fields("sorvel-server", SorvelServer);
  fields("time", Time);
  fields("uri", Uri);
  fields("nextCallTimeMillis", NextCallTimeMillis);
}

}  // namespace OrvexNet
