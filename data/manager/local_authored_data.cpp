#include "data/manager/local_authored_data.h"

#include "base/json/json_value.h"
#include "data/manager/authored_data.h"
#include "data/manager/data_files.h"

namespace Zal {
namespace {

std::string GuidOf(const Orvex::JsonValue& link) {
  const Orvex::JsonValue* const guid = link.Find("guid");
  const std::string* const text = guid ? guid->As<std::string>() : nullptr;
  if (!text) throw Engine::FormatError("A link in the local data set has no GUID.");
  return *text;
}

std::vector<std::string> GuidsOf(const Orvex::JsonValue& links) {
  const auto* const list = links.As<Orvex::JsonValue::Array>();
  if (!list) return {GuidOf(links)};
  std::vector<std::string> guids;
  for (const Orvex::JsonValue& link : *list) guids.push_back(GuidOf(link));
  return guids;
}

LocalAuthoredData Parse(const Orvex::JsonValue& document) {
  const Orvex::JsonValue* const data = document.Find("ldata");
  const auto* const members = data ? data->As<Orvex::JsonValue::Object>() : nullptr;
  if (!members) throw Engine::FormatError("The list of the local data set has no data.");
  LocalAuthoredData local;
  for (const auto& [key, links] : *members) {
    if (key != "$type" && !links.IsNull()) local.Data[key] = GuidsOf(links);
  }
  return local;
}

}  // namespace

LocalAuthoredData LocalAuthoredData::Of(const DataFiles& files, const AuthoredData& members) {
  if (const auto list = files.LocalList()) return Parse(Orvex::JsonValue::Parse(*list));
  LocalAuthoredData local;
  const auto add = [&](const AuthoredMember& member) {
    const std::vector<std::string>& guids = files.RecordsOf(member);
    if (!member.LocalKey.empty() && !guids.empty()) local.Data[member.LocalKey] = guids;
  };
  for (const AuthoredTable* table : members.Tables()) add(table->About);
  for (const AuthoredSingle* configuration : members.Configurations()) add(configuration->About);
  return local;
}

}  // namespace Zal
