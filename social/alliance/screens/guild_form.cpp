#include "social/alliance/screens/guild_form.h"

#include "base/json/json_mapper.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"

namespace Zal {

namespace {

std::string EntryName() { return OwnKey("GuildCreationCache"); }

}  // namespace

void GuildForm::Describe(Engine::Fields& fields) {
  fields("Alias", Alias);
  fields("Description", Description);
  fields("IconId", IconId);
  fields("CountryCode", Country);
}

GuildForm GuildForm::Load() {
  try {
    return Orvex::JsonMapper::To<GuildForm>(
        Orvex::JsonValue::Parse(LocalDataManager::Instance().LoadStringEntry(EntryName(), "{}")));
  } catch (const Engine::FormatError&) {
    return {};
  }
}

void GuildForm::Save() const {
  LocalDataManager::Instance().SaveSingleEntry(EntryName(), Orvex::JsonMapper::From(*this).ToJson());
}

}  // namespace Zal
