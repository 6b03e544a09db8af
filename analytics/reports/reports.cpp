#include "analytics/reports/reports.h"

#include "base/support/hash_helper.h"
#include "base/values/text.h"
#include "net/runtime/configuration.h"
#include "net/runtime/network_information.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

std::string EnvironmentOf(const std::string& gameServer, const std::string& otherwise) {
  const auto parts = Orvex::Split(gameServer, '-');
  return parts.size() >= 3 ? parts[2] : otherwise;
}

CustomData DefaultCustomData() {
  std::string environment = NOT_AVAILABLE;
  if (OrvexNetWrapper::IsUsable()) {
    const auto server = OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>()->GameServer();
    environment =
        EnvironmentOf(server ? server->Hostname : "",
                      OrvexNetWrapper::GetService<OrvexNet::Configuration>()->GetString("Environment"));
  }
  return {{"collectedEnvironment", environment}};
}

std::vector<std::string> NamesIn(std::string_view listed) {
  std::vector<std::string> names;
  for (const std::string& name : Orvex::Split(listed, ','))
    if (!name.empty()) names.emplace_back(Orvex::Trim(name));
  return names;
}

// The digest's first three fields are read as little-endian numbers.
Kestova::Analytics::Uuid ItemUuid(const std::string& itemId) {
  if (!OrvexNetWrapper::IsUsable()) return {};
  const auto account = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->AccountId();
  if (!account) return {};
  const auto digest = Orvex::HashWriter::DigestOf(
      Orvex::DigestKind::Md5,
      ANALYTICS_GAME_NAME + DefaultCustomData()["collectedEnvironment"] + std::to_string(*account) + itemId);
  constexpr size_t ORDER[] = {3, 2, 1, 0, 5, 4, 7, 6, 8, 9, 10, 11, 12, 13, 14, 15};
  Orvex::Guid guid;
  for (size_t i = 0; i < guid.Bytes.size(); i++) guid.Bytes[i] = digest[ORDER[i]];
  return guid;
}

CustomData CustomDataOf(const Properties& properties, const std::vector<std::string>& names,
                        CustomData data) {
  for (const std::string& name : names) data[name] = TextOf(properties, name);
  return data;
}

}  // namespace Zal
