#include "backend/framework/online_options.h"

#include <algorithm>

#include "base/json/json_value.h"
#include "base/values/numbers.h"
#include "data/manager/authored_data.h"
#include "data/manager/option_data.h"
#include "engine/core/log.h"

namespace Backend {

using Orvex::JsonValue;
using Zal::AuthoredDataUnit;
using Zal::OptionData;

namespace {

std::string FileOf(int32_t id) { return std::to_string(id) + ".json"; }

OnlineOption Read(const std::string& json) {
  const JsonValue document = JsonValue::Parse(json);
  const auto member = [&]<class T>(const char* name, T) -> const T& {
    const JsonValue* const value = document.Find(name);
    const T* const found = value ? value->As<T>() : nullptr;
    if (!found) throw Engine::FormatError(std::string("It has no ") + name + ".");
    return *found;
  };
  return {int32_t(member("id", int64_t{})), member("account", int64_t{}), member("key", std::string()),
          member("content", std::string())};
}

}  // namespace

OnlineOptions::OnlineOptions(Engine::Folder folder) : _folder(std::move(folder)) {
  for (const std::string& file : _folder.List()) {
    try {
      OnlineOption option = Read(_folder.Read(file));
      _options[option.Id] = std::move(option);
    } catch (const Engine::Error& error) {
      Engine::LogWarning("Backend", "The online option in " + file + " is left out: " + error.what());
    }
  }
}

const OnlineOption* OnlineOptions::Find(int64_t account, const std::string& key) const {
  const auto place = std::ranges::find_if(
      _options, [&](const auto& each) { return each.second.Account == account && each.second.Key == key; });
  return place == _options.end() ? nullptr : &place->second;
}

bool OnlineOptions::HasOwn(int64_t account) const {
  return std::ranges::any_of(_options, [&](const auto& each) { return each.second.Account == account; });
}

void OnlineOptions::Keep(OnlineOption option) {
  if (option.Id == 0) option.Id = _options.empty() ? 1 : _options.rbegin()->first + 1;
  const JsonValue::Object json{
      {"id", option.Id}, {"account", option.Account}, {"key", option.Key}, {"content", option.Content}};
  _folder.Write(FileOf(option.Id), JsonValue(json).ToJson());
  _options[option.Id] = std::move(option);
  _version++;
}

void OnlineOptions::Delete(int32_t id) {
  _folder.Delete(FileOf(id));
  _options.erase(id);
  _version++;
}

std::vector<AuthoredDataUnit> OnlineOptions::MakeUnits(int64_t account) const {
  const Zal::AuthoredData members;
  std::vector<AuthoredDataUnit> all;
  // An account's own come first, whole or in chunks.
  const auto add = [&](const Zal::AuthoredMember& member, auto make) {
    if (member.UnitKey.empty()) return;
    for (const int64_t owner : {account, OnlineOption::EVERYBODY}) {
      std::vector<AuthoredDataUnit> units = make(member, [&](const std::string& key) -> const std::string* {
        const OnlineOption* const option = Find(owner, key);
        return option ? &option->Content : nullptr;
      });
      if (units.empty()) continue;
      std::ranges::move(units, std::back_inserter(all));
      return;
    }
  };
  for (const Zal::AuthoredTable* table : members.Tables()) add(table->About, &OptionData::MakeUnits);
  for (const Zal::AuthoredSingle* single : members.Configurations())
    add(single->About, &OptionData::MakeConfiguration);
  return all;
}

}  // namespace Backend
