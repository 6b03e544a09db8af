#include "creatures/tooltip/popup_creature_tool_tip.h"

#include <cmath>

#include "base/values/numbers.h"
#include "commands/creatures/creature.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/tooltip/creature_texts.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/game_mode.h"
#include "data/records/creatures/recipe.h"
#include "data/records/settings/game_mode_static_data.h"
#include "events/team_selection_events.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr Key<Ptr<Creature>> CREATURE = "creature";
constexpr Key<Ptr<CreatureStaticData>> SPECIES = "species";
constexpr Key<bool> IS_TOURNAMENT_LEVEL = "isTournament";

void Open(const Ptr<Parameters>& parameters) {
  PopupManager& popups = PopupManager::Instance();
  if (!popups.IsPopupOpen(PopupCreatureToolTip::POPUP_ID))
    popups.Show(PopupCreatureToolTip::POPUP_ID, parameters);
}

void Say(Text& text, const std::string& words) {
  text.SetText(words);
  text.Owner().SetActive(!words.empty());
}

std::string DescribeClass(const CreatureStaticData& species) {
  const auto kind = species.CreatureClass();
  return kind ? Localize(kind->NameLocId) + ": " + Localize(kind->DescLocId) : "";
}

// Of a hybrid that he hasn't met the player learns how he gets it, not from whom.
std::string DescribeWayTo(const CreatureStaticData& species) {
  const auto recipes = DataManager::Instance().GetRecipeFor(species);
  if (recipes.empty()) return "";
  return "\n" + Localize("IDS_TOOLTIP_UNKNOWN_HYBRID", {recipes.front()->GetRequiredLevelForFusion()});
}

std::string StatsOf(const Creature& creature, bool isTournamentLevel) {
  CreatureLevels levels = CreatureLevels::Of(creature);
  const auto tournament = DataManager::Instance().GetGameModeStaticData(GameMode::Tournament);
  if (isTournamentLevel && tournament) levels.Creature = tournament->CreatureLevelAdjustment;
  const Stats stats = CreatureHelper::CalculateStats(creature, levels);
  // Where all fight at the same level, prestige doesn't count.
  const int32_t prestige = isTournamentLevel ? 0 : creature.CreaturePrestigeLevel;
  const auto raised = [&](float value, AepTierData::AttributeType stat, int32_t boost, const char* clamped) {
    return TextOfRaised(std::to_string(Orvex::ToInteger<int32_t>(Orvex::RoundHalfToEven(value))),
                        {stat, boost, prestige, creature.Metadata.Contains(clamped)}, *creature.Data);
  };
  using enum AepTierData::AttributeType;
  return Localize("IDS_LEVEL_DYNAMIC", {levels.Creature}) +
         (prestige > 0 ? "   <sprite=Prestige>" + Localize("IDS_PRESTIGE_LEVEL", {prestige}) : "") + "\n" +
         Localize("IDS_BATTLE_STATS",
                  {raised(std::floor(stats.HealthStat.Total), Health, stats.HealthStat.Level,
                          "HealthBoostClamped"),
                   raised(std::floor(stats.AttackStat.Attack), Attack, stats.AttackStat.Level,
                          "AttackBoostClamped"),
                   raised(stats.SpeedStat.Speed, Speed, stats.SpeedStat.Level, "SpeedBoostClamped"),
                   ShareInPercent(stats.Defense), ShareInPercent(stats.CriticalChance),
                   ShareInPercent(stats.CriticalMultiplier)});
}

}  // namespace

void PopupCreatureToolTip::Show(const Ptr<Creature>& creature, bool isTournamentLevel) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(SPECIES, creature->Data);
  parameters->addParam(CREATURE, creature);
  parameters->addParam(IS_TOURNAMENT_LEVEL, isTournamentLevel);
  Open(parameters);
}

void PopupCreatureToolTip::Show(const Ptr<CreatureStaticData>& species) {
  if (const Ptr<Creature> owned = PlayerSave::Instance().GetOwnedCreature(*species))
    return Show(owned, false);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(SPECIES, species);
  Open(parameters);
}

void PopupCreatureToolTip::Describe(Fields& fields) {
  fields("_creatureName", _creatureName);
  fields("_card", _card);
  fields("_class", _class);
  fields("_stats", _stats);
  fields("_activeAbilities", _activeAbilities);
  fields("_passiveAbilities", _passiveAbilities);
  fields("_resistances", _resistances);
  fields("_fusions", _fusions);
  fields("_whereToFind", _whereToFind);
  fields("_closeButton", _closeButton);
  fields("_bookmark", _bookmark);  // above all else that its choices may cover
}

void PopupCreatureToolTip::ArrangeTemplate() {
  PutPart(_bookmark->Owner(), {}, {112, 112});
  Engine::RectOf(*_bookmark).SetAnchors({1, 1}, {1, 1});
  Engine::RectOf(*_bookmark).SetAnchoredPosition({-130, -230});
}

// The bookmark stays beside the card, whose place depends on the texts above it.
void PopupCreatureToolTip::OnLateFrame() {
  Engine::RectTransform& bookmark = Engine::RectOf(*_bookmark);
  const float way = Engine::RectOf(*_card).WorldRectangle().Centre().Y - bookmark.WorldRectangle().Centre().Y;
  if (std::abs(way) > 1) bookmark.SetAnchoredY(bookmark.AnchoredPosition().Y + way);
}

void PopupCreatureToolTip::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  SetBackAction([this] { ClosePopup(); });
  const auto creature = parameters.getParam(CREATURE);
  ShowSpecies(parameters.getParam(SPECIES), bool(creature));
  ShowCreature(creature, parameters.getParam(IS_TOURNAMENT_LEVEL));
}

// Whoever has a creature before him sees what it is, also when it is an opponent of a species that he hasn't met.
void PopupCreatureToolTip::ShowSpecies(const Ptr<CreatureStaticData>& species, bool isSeen) {
  _creatureName->SetText(isSeen ? Localize(species->LocalizedKeyName) : NameForPlayer(*species));
  const bool isKnown = PlayerSave::Instance().IsCreatureDiscovered(*species);
  _card->ShowSpecies(*species, isSeen ? CardLook::Owned : isKnown ? CardLook::NotOwned : CardLook::Unknown);
  Say(*_class, DescribeClass(*species) + (isSeen || isKnown ? "" : DescribeWayTo(*species)));
  _fusions->Owner().SetActive(_fusions->Show(*species));
  _bookmark->Initialize(species);
  _whereToFind->Owner().SetActive(_whereToFind->Refresh(species));
  Engine::RectOf(*_whereToFind).Automatic.Role = Engine::PartRole::List;  // below the card and its bookmark
}

void PopupCreatureToolTip::ShowCreature(const Ptr<Creature>& creature, bool isTournamentLevel) {
  _activeAbilities->Owner().SetActive(bool(creature));
  _passiveAbilities->Owner().SetActive(
      creature && CreatureHelper::HasAtLeastOnePassiveAbility(*creature->Data, creature->GetPrestigeLevel(),
                                                              creature->MilestoneLevel));
  _resistances->Owner().SetActive(creature &&
                                  _resistances->Initialize(ResistanceUIHelper::GetResistances(*creature)));
  Say(*_stats, creature ? StatsOf(*creature, isTournamentLevel) : "");
  if (!creature) return;
  const AbilityPanelOptions options{{.IsTournamentLevel = isTournamentLevel}};
  _activeAbilities->Init(creature, options);
  if (_passiveAbilities->Owner().IsActiveSelf()) _passiveAbilities->Init(creature, options);
}

// --- Held cards

void CreatureTooltipController::OnEnabled() {
  _listeners.Add(EventDelegate::CreatureCardHoldEvent,
                 [](const Ptr<Creature>& creature, bool isTournamentLevel, int32_t) {
                   if (creature && creature->Data) PopupCreatureToolTip::Show(creature, isTournamentLevel);
                 });
  _listeners.Add(EventDelegate::StaticCardHoldEvent, [](const Ptr<CreatureStaticData>& species, bool) {
    if (species) PopupCreatureToolTip::Show(species);
  });
}

}  // namespace Zal
