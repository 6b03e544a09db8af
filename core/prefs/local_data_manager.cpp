#include "core/prefs/local_data_manager.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr char SEPARATOR = ';';

Engine::Preferences& Store() { return Engine::World::Current().Get<Engine::Preferences>(); }

}  // namespace

void LocalDataManager::SaveSingleEntry(std::string_view key, std::string_view value) {
  Store().SetText(key, value);
}
void LocalDataManager::SaveSingleEntry(std::string_view key, float value) { Store().SetFloat(key, value); }
void LocalDataManager::SaveSingleEntry(std::string_view key, int32_t value) {
  Store().SetInteger(key, value);
}
void LocalDataManager::SaveSingleEntry(std::string_view key, int64_t value) {
  Store().SetText(key, std::to_string(value));
}
void LocalDataManager::SaveSingleEntry(std::string_view key, bool value) {
  Store().SetInteger(key, value ? 1 : 0);
}

void LocalDataManager::SaveListEntry(std::string_view key, const std::vector<int64_t>& values) {
  std::vector<std::string> texts;
  for (const int64_t value : values) texts.push_back(std::to_string(value));
  SaveListEntry(key, texts);
}

void LocalDataManager::SaveListEntry(std::string_view key, const std::vector<std::string>& values) {
  for (const std::string& value : values) {
    if (!Engine::Contains(value, SEPARATOR)) continue;
    LogWrapper::LogError("Unable to save list " + std::string(key) +
                         " in player pref because of separator character (\";\") in " + value);
    return;
  }
  Store().SetText(key, Orvex::Join(values, std::string_view(&SEPARATOR, 1)));
}

std::string LocalDataManager::LoadStringEntry(std::string_view key, std::string_view defaultValue) const {
  return Store().GetText(key, defaultValue);
}

float LocalDataManager::LoadFloatEntry(std::string_view key, float defaultValue) const {
  return Store().GetFloat(key, defaultValue);
}

int32_t LocalDataManager::LoadIntEntry(std::string_view key, int32_t defaultValue) const {
  return Store().GetInteger(key, defaultValue);
}

int64_t LocalDataManager::LoadLongEntry(std::string_view key, int64_t defaultValue) const {
  const std::string stored = Store().GetText(key, std::to_string(defaultValue));
  if (const auto value = Orvex::ParseInteger(stored)) return *value;
  throw Engine::FormatError("The stored value of " + std::string(key) + " is no number: " + stored);
}

bool LocalDataManager::LoadBoolEntry(std::string_view key, bool defaultValue) const {
  return Store().GetInteger(key, defaultValue ? 1 : 0) == 1;
}

std::vector<std::string> LocalDataManager::LoadStringListEntry(std::string_view key) const {
  const std::string stored = Store().GetText(key);
  return stored.empty() ? std::vector<std::string>() : Orvex::Split(stored, SEPARATOR);
}

std::vector<int64_t> LocalDataManager::LoadLongListEntry(std::string_view key) const {
  std::vector<int64_t> values;
  for (const std::string& item : LoadStringListEntry(key)) {
    const auto value = Orvex::ParseInteger(item);
    if (!value) {
      LogWrapper::LogError(item + " from " + std::string(key) + " can't be parsed as an long");
      return {};
    }
    values.push_back(*value);
  }
  return values;
}

void LocalDataManager::DeleteStoredEntry(std::string_view key) { Store().Delete(key); }

}  // namespace Zal
