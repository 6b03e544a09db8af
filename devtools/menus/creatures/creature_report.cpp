#include "devtools/menus/creatures/creature_report.h"

#include <cmath>

#include "base/json/indented_json.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/stats/creature_helper.h"
#include "data/records/abilities/localization_segment_data.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/prestige_benefits.h"
#include "devtools/menus/creatures/ability_texts.h"
#include "session/player/player_save.h"

namespace Zal {

using Orvex::JsonValue;

CreatureReport::CreatureReport(const CreatureStaticData& species) {
  const auto owned = PlayerSave::Instance().GetOwnedCreature(species);
  _attack = float(species.GetAttribute(0)->MaxAttackPower);
  _health = float(species.GetTotalHp());
  if (owned) {
    const Stats stats = CreatureHelper::CalculateStats(*owned);
    _attack = std::floor(stats.AttackStat.Attack);
    _health = std::floor(stats.HealthStat.Total);
  }
  AddPrestige(species);
  _json["Rounds"] = Array();
  for (size_t i = 0; i < species.RoundDataList.size(); i++) {
    if (!owned) {
      _attack = float(species.GetAttribute(int32_t(i))->MaxAttackPower);
      _health = float(species.GetHp(int32_t(i)));
    }
    AddRound(species.RoundDataList[i], std::to_string(i));
  }
  _json["TinyPassive"] = nullptr;
  if (species.IsTiny) AddTinyPassive();
}

std::string CreatureReport::Text() const { return AbilityTexts::PlainTextOf(_text); }
std::string CreatureReport::Json() const { return Orvex::IndentJson(JsonValue(_json).ToJson()); }

// --- Its parts

void CreatureReport::AddPrestige(const CreatureStaticData& species) {
  Array told;
  if (const auto track = species.PrestigeConfig.GetNoWarning()) {
    AddTitle("Prestige Abilities");
    for (const auto& level : track->GetCreaturePrestigeLevelDatas()) {
      const Ptr<PrestigeBenefitData>& benefit = level->PrestigeBenefitData;
      const auto gained = benefit.As<NewReactivePassiveBenefitData>();
      const auto reactive = gained ? gained->ReactivePassiveAbility.GetNoWarning() : nullptr;
      if (reactive) told.push_back(AddAbility(AbilityModel(reactive->Ability, reactive)));
      if (benefit.As<AbilitySwapBenefitData>())
        LogWrapper::LogError("Abilities that prestige swaps in aren't part of the report.");
      if (benefit.As<NewPassiveBenefitData>())
        LogWrapper::LogError("Passives that prestige brings aren't part of the report.");
    }
  }
  _json["PrestigeAbilities"] = std::move(told);
}

void CreatureReport::AddRound(const RoundData& round, const std::string& number) {
  Object told;
  Array abilities, reactives;
  AddTitle("Abilities - Round " + number);
  for (const auto& item : round.AbilityListData) abilities.push_back(AddAbility(AbilityModel(item)));
  told["Abilities"] = std::move(abilities);
  for (const char* const reaction : {"SwapIn", "Response", "OnOpponentEscape"}) told[reaction] = nullptr;
  if (round.SwapInAbilityData) {
    AddTitle("Swap In Ability - Round " + number);
    AbilityModel model(round.SwapInAbilityData);
    model.IsSwapIn = true;
    told["SwapIn"] = AddAbility(model);
  }
  told["Passives"] = Array();
  for (const auto& link : round.PassiveListData) {
    const auto passive = link.GetNoWarning();
    if (passive && passive->Behavior.GetNoWarning()) AddPassive(round, number, passive, told);
  }
  if (!round.ReactivePassiveListData.empty()) AddTitle("Reactive Passives - Round " + number);
  for (const auto& link : round.ReactivePassiveListData) {
    if (const auto reactive = link.GetNoWarning())
      reactives.push_back(AddAbility(AbilityModel(reactive->Ability, reactive)));
  }
  told["ReactivePassives"] = std::move(reactives);
  _json["Rounds"].As<Array>()->push_back(std::move(told));
}

// Some passives let the creature use an ability of its own.
void CreatureReport::AddPassive(const RoundData& round, const std::string& number,
                                const Ptr<PassiveStaticData>& passive, Object& told) {
  const PassiveReaction reaction = FindReaction(passive);
  const bool isCounterAttack = reaction == PassiveReaction::CounterAttack;
  AbilityModel model;
  if (isCounterAttack) model.AbilityItem = round.AbilityResponseData;
  if (reaction == PassiveReaction::OnOpponentEscape) model.AbilityItem = round.AbilityOnOpponentEscapeData;
  if (model.GetAbility()) {
    model.Passive = passive;
    model.IsCounterAttack = isCounterAttack;
    model.IsOnEscape = !isCounterAttack;
    AddTitle((isCounterAttack ? "Response Ability - Round " : "On Escape Ability - Round ") + number);
    told[isCounterAttack ? "Response" : "OnOpponentEscape"] = AddAbility(model);
    return;
  }
  AddTitle("Other Passive - Round " + number);
  told["Passives"].As<Array>()->push_back(AddNamed(Localize(passive->Name), Localize(passive->Description)));
}

void CreatureReport::AddTinyPassive() {
  AddTitle("Tiny Creature Passive");
  _json["TinyPassive"] = AddNamed(Localize(LocalizationSegmentData::TINY_PASSIVE_TITLE_LOC_ID),
                                  Localize(LocalizationSegmentData::TINY_PASSIVE_DESC_LOC_ID));
}

// --- Lines

void CreatureReport::AddTitle(const std::string& title) {
  const std::string line(29, '=');
  _text += line + "\n" + title + "\n" + line + "\n\n";
}

std::string CreatureReport::AddAbility(AbilityModel model) {
  if (!model.GetAbility()) return "";
  model.Attack = _attack;
  model.Health = _health;
  AbilityTexts::Describe(model);
  const std::string told = AbilityTexts::TextOf(model);
  _text += told + "\n\n";
  return told;
}

std::string CreatureReport::AddNamed(const std::string& name, const std::string& description) {
  const std::string kind = Orvex::ToUpper(Localize(LocalizationSegmentData::PASSIVE_LOC_ID));
  const std::string told = name + " (" + kind + ")\n" + description;
  _text += told + "\n\n";
  return told;
}

}  // namespace Zal
