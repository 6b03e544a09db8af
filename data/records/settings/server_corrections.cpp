/*
 * Turns authored corrections into online options. Describe names the fields that the data fills,
 * and ToKeyContent builds a JSON object from them and returns its text under one option name. The
 * resets begin their objects with a type and share ListOf for the accounts, while the badge and
 * creature options collect their entries through AddOnce, keyed by day or by creature.
 */
#include "data/records/settings/server_corrections.h"

#include "data/framework/type_tokens.h"
#include "engine/files/file.h"

namespace Zal {

using Orvex::JsonValue;

namespace {

// As all authored data, it begins with its type.
JsonValue::Object TypedObject(std::string_view typeName) {
  JsonValue::Object object;
  // Members are written in the order in which they are added, so the type has to be set before a
  // caller adds its own.
  object["$type"] = std::string(typeName) + ", " + std::string(TypeTokens::ASSEMBLY);
  return object;
}
JsonValue::Object TypedMap() { return TypedObject("[%|o]="); }

JsonValue ListOf(const std::vector<Ptr<AepReset2PurchaseToRefund>>& refunds) {
  JsonValue::Array list;
  for (const auto& refund : refunds) {
    // The type's name is looked up by its C++ type, so it has to be known to TypeTokens.
    JsonValue::Object one = TypedObject(TypeTokens::Instance().TypeToName(typeid(AepReset2PurchaseToRefund)));
    one["AccountId"] = refund->AccountId;
    one["ToRemoveHP"] = refund->ToRemoveHP;
    one["ToRemoveSpeed"] = refund->ToRemoveSpeed;
    one["ToRemoveAttack"] = refund->ToRemoveAttack;
    list.emplace_back(std::move(one));
  }
  return list;
}

void AddOnce(JsonValue::Object& members, const std::string& name, JsonValue value) {
  // Without this check the assignment below would replace the first value, and a badge or a
  // creature would be missing from the option unnoticed.
  if (members.Find(name)) throw Engine::InvalidOperation("There are two values for " + name);
  members[name] = std::move(value);
}

}  // namespace

// --- Boosts

void AepResetConfiguration::Describe(Fields& fields) {
  fields("Enabled", Enabled);
  fields("TotalAepUsed", TotalAepUsed);
  fields("DefaultAttack", DefaultAttack);
  fields("DefaultHealth", DefaultHealth);
  fields("DefaultSpeed", DefaultSpeed);
}

// Returns the object and not its text, so that AepReset2Configuration can nest it as JSON instead
// of as a quoted string.
JsonValue::Object AepResetConfiguration::Option() const {
  JsonValue::Object option = TypedMap();
  option["Enabled"] = Enabled;
  option["TotalAepUsed"] = JsonValue::Array(TotalAepUsed.begin(), TotalAepUsed.end());
  option["DefaultAttack"] = DefaultAttack;
  option["DefaultHealth"] = DefaultHealth;
  option["DefaultSpeed"] = DefaultSpeed;
  return option;
}

IOnlineOptions::Contents AepResetConfiguration::ToKeyContent() const {
  return {{"AEP_RESET", JsonValue(Option()).ToJson()}};
}

void AepReset2PurchaseToRefund::Describe(Fields& fields) {
  fields("AccountId", AccountId);
  fields("ToRemoveHP", ToRemoveHP);
  fields("ToRemoveSpeed", ToRemoveSpeed);
  fields("ToRemoveAttack", ToRemoveAttack);
}

void AepReset2Configuration::Describe(Fields& fields) {
  fields("AepResetConfiguration", AepResetConfiguration);
  fields("ToRefund", ToRefund);
}

IOnlineOptions::Contents AepReset2Configuration::ToKeyContent() const {
  JsonValue::Object option = TypedMap();
  // AepResetConfiguration has to be set, as its object is part of this option.
  option["AEP_RESET"] = AepResetConfiguration->Option();
  option["AccountsId"] = ListOf(ToRefund);
  return {{"AEP_RESET2", JsonValue(std::move(option)).ToJson()}};
}

void AepReset2020JanConfiguration::Describe(Fields& fields) { fields("ToRefund", ToRefund); }

// Differs from AepReset2Configuration in having no nested AEP_RESET: beside the type there is just
// the list of accounts.
IOnlineOptions::Contents AepReset2020JanConfiguration::ToKeyContent() const {
  JsonValue::Object option = TypedMap();
  option["AccountsId"] = ListOf(ToRefund);
  return {{"AEPRESET2020JAN", JsonValue(std::move(option)).ToJson()}};
}

// --- Badges

void AnniversaryBadgeGiveawayConfiguration::DateBadgeJsonPair::Describe(Fields& fields) {
  fields("Date", Date);
  fields("Badge", Collectible);
}

void AnniversaryBadgeGiveawayConfiguration::Describe(Fields& fields) {
  fields("OnlineOptionName", OnlineOptionName);
  fields("Enabled", Enabled);
  fields("BadgeJsonData", DateBadgeJsonPairs);
}

// Neither object gets a type here, unlike the resets. The days become the names of members, so
// cake on day 0 and candle on day 5 give {"0":"cake","5":"candle"}.
IOnlineOptions::Contents AnniversaryBadgeGiveawayConfiguration::ToKeyContent() const {
  JsonValue::Object badges, option;
  for (const DateBadgeJsonPair& day : DateBadgeJsonPairs)
    AddOnce(badges, std::to_string(day.Date), day.Collectible.Guid);
  option["Enabled"] = Enabled;
  option["BadgeJsonData"] = std::move(badges);
  return {{OnlineOptionName, JsonValue(std::move(option)).ToJson()}};
}

// --- Creatures

void JsonDataReference::Describe(Fields& fields) { fields("JsonData", JsonData); }

JsonValue JsonDataReference::GetJsonObject() const {
  JsonValue value = JsonValue::Parse(Engine::ReadFile(JsonData));
  // Being valid JSON is not enough: an array or a number at the top is refused too, and the
  // message names the path.
  if (!value.As<JsonValue::Object>()) throw Engine::InvalidOperation(JsonData + " holds no object");
  return value;
}

void ApexMar2021FixConfiguration::CreatureJsonDataPair::Describe(Fields& fields) {
  fields("JsonData", JsonData);
  fields("Creature", Creature);
}

void ApexMar2021FixConfiguration::Describe(Fields& fields) {
  fields("OnlineOptionName", OnlineOptionName);
  fields("Enabled", Enabled);
  fields("CreatureJsonData", CreatureJsonDataPairs);
}

// The files are read during this call, so the option carries their values and not their paths. One
// bad file ends the call with an exception, and no option is returned.
IOnlineOptions::Contents ApexMar2021FixConfiguration::ToKeyContent() const {
  JsonValue::Object creatures, option;
  for (const CreatureJsonDataPair& one : CreatureJsonDataPairs)
    AddOnce(creatures, one.Creature.Guid, one.JsonData.GetJsonObject());
  option["Enabled"] = Enabled;
  // The option uses another key than the authored data, which calls the same pairs
  // CreatureJsonData.
  option["creatureJsonDataPairsPayload"] = std::move(creatures);
  return {{OnlineOptionName, JsonValue(std::move(option)).ToJson()}};
}

}  // namespace Zal
