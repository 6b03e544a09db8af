// What events are packed into on their way to the collector.
#pragma once
#include "sdk/analytics/records/values.h"

namespace Kestova::Analytics {

// One encoded event.
struct Message {
  int32_t AvroSchemaId = 0;
  Bytes AvroBytes = {};
  std::optional<std::string> ClientIp = {};
  std::optional<std::string> Subject = {};

  void Describe(Engine::Fields& fields);
};

struct VersionInfo {
  std::string ClientAnalyticsVersion = {};
  std::string Platform = {};

  void Describe(Engine::Fields& fields);
};

// One upload unit of the pipeline.
struct MessageBox {
  static constexpr int32_t SCHEMA_ID = 994;

  std::vector<Message> Messages = {};
  std::optional<Analytics::VersionInfo> VersionInfo = {};
  std::optional<bool> MaskIpAddress = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
