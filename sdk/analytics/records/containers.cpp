#include "sdk/analytics/records/containers.h"

namespace Kestova::Analytics {

void Message::Describe(Engine::Fields& fields) {
  fields("avroSchemaId", AvroSchemaId);
  fields("avroBytes", AvroBytes);
  fields("clientIp", ClientIp);
  fields("subject", Subject);
}

void VersionInfo::Describe(Engine::Fields& fields) {
  fields("clientAnalyticsVersion", ClientAnalyticsVersion);
  fields("platform", Platform);
}

void MessageBox::Describe(Engine::Fields& fields) {
  fields("messages", Messages);
  fields("versionInfo", VersionInfo);
  fields("maskIpAddress", MaskIpAddress);
}

}  // namespace Kestova::Analytics
