#include "ui/battle/tooltips/creature_tool_tip.h"

#include <algorithm>
#include <cmath>

#include "base/values/text.h"
#include "battle/match/match_controller.h"
#include "content/localization/localization_loader.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "creatures/classes/popup_class_info.h"
#include "creatures/tooltip/creature_texts.h"
#include "data/records/map/tutorial_battle_data.h"
#include "engine/interface/label.h"
#include "engine/interface/layout.h"
#include "events/battle_tutorial_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/tooltips/resistance_banner.h"
#include "ui/battle/tooltips/status_effects.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Engine::Vector2 WHERE_TO_FIND{900, 300};
constexpr float BESIDE_LINES = 20;  // within it

// A value as the battle has it, in the colour of what became of it.
std::string Changed(float initial, float now, const std::string& value) {
  if (std::lround(initial) == std::lround(now)) return value;
  return (now > initial ? HELP_TAG : HARM_TAG) + value + "</color>";
}
std::string ChangedShare(int64_t initial, int64_t now) {
  const float before = UnitDescriptor::ConvertLongToFloat(initial),
              after = UnitDescriptor::ConvertLongToFloat(now);
  return Changed(100 * before, 100 * after, ShareInPercent(after));
}

}  // namespace

std::vector<Ptr<AbilityModel>> BattleAbilitiesPanel::GetAbilities(
    const AbilityModelProvider& provider) const {
  auto abilities = provider.GetActiveAbilities();
  for (auto& passive : provider.GetPassiveAbilities()) abilities.push_back(std::move(passive));
  return abilities;
}

void CreatureToolTip::Show(const Unit& unit, Engine::SceneObject& parent) {
  if (TooltipManager::IsTooltipShown()) return;
  if (const auto shown = TooltipManager::ShowTooltip(Engine::Template<CreatureToolTip>(), parent))
    shown->Fill(unit);
}

void CreatureToolTip::Describe(Engine::Fields& fields) {
  fields("_shade", _shade, Engine::OnSameObject{});
  fields("_panel", _panel);
  fields("_creatureClass", _creatureClass);
  fields("_title", _title);
  fields("_stats", _stats);
  fields("_effects", _effects);
  fields("_moreEffectsButton", _moreEffectsButton);
  fields("_abilities", _abilities);
  fields("_resistances", _resistances);
  fields("_fusions", _fusions);
  fields("_whereToFind", _whereToFind);
  fields("_footButton", _footButton);
  fields("_damagePreview", _damagePreview);
  fields("_bookmark", _bookmark);
}

void CreatureToolTip::ArrangeTemplate() {
  PutPart(Owner(), {}, {});
  RectOf(*this).Stretch();
  MakeSurface(*_shade, Hex(0x040A14, 0.6f));
  _shade->IsRaycastTarget = true;
  PlaceSurface(*_panel, {0, 25}, {960, 1450}, Hex(0x2B4A70));
  PutPart(_creatureClass->Owner(), {-420, 690}, {76, 76});
  _creatureClass->Owner().Get<Engine::Image>()->IsRaycastTarget = true;
  _creatureClass->Owner().Add<HoldEventTrigger>();
  PlaceLabel(*_title, {0, 690}, {760, 70}, 50);
  PlaceLabel(*_stats, {0, 575}, {900, 140}, 34);
  PlaceLabel(*_effects, {0, 390}, {880, 210}, 30);
  _effects->Wraps = true;
  PutPart(_moreEffectsButton->Owner(), {0, 262}, {440, 64});
  PutPart(_abilities->Owner(), {0, 0}, {900, 540});
  // Six find room in one row.
  for (const auto& tab : _abilities->Owner().GetAllBelow<AbilityTabIconController>(Engine::Search::All))
    AbilityIconApplier::TakeRoom(*tab, AbilityIconApplier::SIDE + 12);
  PutPart(_resistances->Owner(), {0, -505}, {900, 204});
  PutPart(_fusions->Owner(), {0, -505}, FusionCards::SIZE);
  PutPart(_whereToFind->Owner(), {0, -455}, WHERE_TO_FIND);
  PutPart(_footButton->Owner(), {0, -660}, {440, 64});
  PutPart(_bookmark->Owner(), {414, 690}, {112, 112});
  RectOf(*_damagePreview).SetAnchoredPosition({0, -800});
}

// The tutorial may have waited for it.
void CreatureToolTip::OnPointerClick(const Engine::PointerEvent&) {
  using enum TutorialBattleInteractibleId;
  if (EventDelegate::IsBattleTutorial && EventDelegate::IsBattleTutorial())
    EventDelegate::FireTutorialBattleInteractibleInteractEvent(_isMine ? PlayerCloseDinoHpBar
                                                                       : OpponentCloseDinoHpBar);
  TooltipManager::HideTooltip();
}

void CreatureToolTip::OnEnabled() {
  _listeners.Add(_moreEffectsButton->Clicked, [this] { ShowEffects(true); });
  _listeners.Add(_footButton->Clicked, [this] { ShowFoot(_shownFoot + 1); });
}

void CreatureToolTip::Fill(const Unit& unit) {
  if (!unit.CreatureData()) return;
  _isMine = MatchController::Instance().IsUnitInMyTeam(unit.Id);
  _title->SetText(TitleOf(unit));
  const auto creatureClass = unit.CreatureData()->CreatureClass();
  _creatureClass->SetCreatureClass(creatureClass, true);
  _listeners.Add(_creatureClass->Owner().Get<HoldEventTrigger>()->Tapped,
                 [creatureClass] { PopupClassInfo::OpenPopup(creatureClass, PopupClassInfo::Exit::Back); });
  _stats->SetText(StatsOf(unit));
  _shownEffects = EffectsOn(unit);
  ShowEffects(false);
  const auto canPreview = [self = MatchController::Instance().GetUnit(unit.Id)] {
    const MatchController& match = MatchController::Instance();
    return self && !self->IsDead() && !match.Settings.IsTeamMode() && !match.IsUnitInMyTeam(self->Id) &&
           match.CurrentPhase() == MatchPhase::ActionChoice;
  };
  _abilities->Init(std::make_shared<UnitAbilitiesProvider>(unit), {unit.Id, canPreview});
  std::vector<ShownResistance> resistances;
  for (const auto& resistance : unit.Resistances)
    resistances.push_back({resistance->Type, resistance->GetInitialValue(), resistance->GetBuffedValue(),
                           IsRaisedByPrestige(unit, resistance->Type)});
  _feet.clear();
  if (_resistances->Initialize(resistances)) _feet.push_back(Foot::Resistances);
  // Bosses are like creatures that players can have.
  const auto linked = unit.CreatureData()->GetLinkedCollectibleCreature();
  const auto species = linked ? linked : unit.CreatureData();
  if (_whereToFind->Refresh(species)) _feet.push_back(Foot::WhereToFind);
  FitWhereToFind();
  if (_fusions->Show(*species)) _feet.push_back(Foot::Fusions);
  ShowFoot(0);
  _bookmark->Initialize(species, CreatureBookmarkController::When::AfterBattle);
}

// Some are won in raids of several days, with a line for each.
void CreatureToolTip::FitWhereToFind() {
  Engine::RectTransform& place = RectOf(*_whereToFind);
  float width = 0;
  for (const auto& text : _whereToFind->Owner().GetAllBelow<Engine::Text>())
    width = std::max(width, text->PreferredSize().X + 2 * BESIDE_LINES);
  const float height = Engine::Layout::PreferredSize(place, Engine::Axis::Vertical);
  const float scale = std::min(WHERE_TO_FIND.Y / std::max(height, 1.0f), 1.0f);
  // Its lines begin at its left edge, and are to stand in the middle.
  place.SetSize({std::clamp(width, 1.0f, WHERE_TO_FIND.X / scale), WHERE_TO_FIND.Y / scale});
  _whereToFind->Owner().LocalScale = {scale, scale, 1};
}

void CreatureToolTip::ShowFoot(size_t place) {
  static constexpr const char* NAMES[] = {"IDS_BATTLE_RESISTS", "IDS_WHERE_TO_FIND", "IDS_FUSIONS"};
  const size_t count = _feet.size();
  _shownFoot = count > 0 ? place % count : 0;
  const auto isShown = [this](Foot foot) { return !_feet.empty() && _feet[_shownFoot] == foot; };
  SetShown(*_resistances, isShown(Foot::Resistances));
  SetShown(*_whereToFind, isShown(Foot::WhereToFind));
  SetShown(*_fusions, isShown(Foot::Fusions));
  SetShown(*_footButton, count > 1);
  if (count > 1) SetLabel(*_footButton, Localize(NAMES[size_t(_feet[(_shownFoot + 1) % count])]));
}

// Below the name stand the boss's round and the prestige.
std::string CreatureToolTip::TitleOf(const Unit& unit) {
  std::string title = Localize(unit.CreatureData()->LocalizedKeyName) + "  <size=70%>" +
                      Localize("IDS_LEVEL_DYNAMIC", {unit.Level}) + "</size>";
  std::string more;
  const int32_t rounds = unit.Abilities().GetRoundCount();
  if (rounds > 1) more = Localize("IDS_RAID_ROUND_COUNTER", {unit.CurrentRound + 1, rounds}) + "   ";
  if (unit.CreaturePrestigeLevel > 0)
    more += "<sprite=Prestige>" + Localize("IDS_PRESTIGE_LEVEL", {unit.CreaturePrestigeLevel});
  return more.empty() ? title : title + "\n<size=60%>" + more + "</size>";
}

std::vector<Ptr<BattleEffectDuration>> CreatureToolTip::EffectsOn(const Unit& unit) {
  const MatchController& match = MatchController::Instance();
  auto effects = unit.Effects;
  if (match.IsOnRevenge(unit.PlayerSeatId)) effects.push_back(BattleEffect::Create(EffectKind::Revenge));
  auto shown = GetShownEffects(effects);
  for (const auto& effect : shown) effect->PlaceOfPerk = match.GetMatchPlayerTeamFieldPos(unit.PlayerSeatId);
  return shown;
}

// The most important ones first; a button shows the others.
void CreatureToolTip::ShowEffects(bool areAllShown) {
  const size_t count =
      areAllShown ? _shownEffects.size() : std::min(_shownEffects.size(), BRIEF_STATUS_EFFECTS);
  std::string text;
  for (size_t i = 0; i < count; i++) text += (i > 0 ? "\n" : "") + DescribeEffect(*_shownEffects[i]);
  _effects->SetText(text.empty() ? Localize("IDS_BATTLE_NO_EFFECTS") : text);
  const size_t hidden = _shownEffects.size() - count;
  SetShown(*_moreEffectsButton, hidden > 0);
  SetLabel(*_moreEffectsButton,
           LocalizationLoader::ReplaceLocKeysWithData(Localize("IDS_SHOW_ADDITIONAL_EFFECTS"),
                                                      {{"additionaleffectcount", std::to_string(hidden)}}));
}

std::string CreatureToolTip::StatsOf(const Unit& unit) {
  using enum AepTierData::AttributeType;
  const auto shown = [](int64_t value) { return UnitDescriptor::ConvertLongToFloat(value); };
  const auto raised = [&](const std::string& value, AepTierData::AttributeType stat, int32_t boost) {
    return TextOfRaised(value, {stat, boost, unit.CreaturePrestigeLevel}, *unit.CreatureData());
  };
  const auto changed = [&](int64_t initial, int64_t now, AepTierData::AttributeType stat, int32_t boost) {
    // As it counts for the damage of abilities.
    const float counted = stat == Attack ? std::floor(shown(now)) : shown(now);
    const std::string value = Changed(shown(initial), shown(now), std::to_string(std::lround(counted)));
    return raised(value, stat, boost);
  };
  const auto part = [](int32_t left, int32_t all) {
    return std::to_string(std::max(left, 0)) + " / " + std::to_string(all);
  };
  const std::string whole = part(unit.CurrentHp, unit.BaseHp);
  const bool hasRounds = unit.Abilities().GetRoundCount() > 1 && unit.CurrentRoundMaxHp > 0;
  const std::string health =
      hasRounds ? part(unit.CurrentRoundHp(), unit.CurrentRoundMaxHp) + " (" + whole + ")" : whole;
  return Localize(
      "IDS_BATTLE_STATS",
      {raised(health, Health, unit.HealthAepLvl),
       changed(unit.AttackMax, unit.AttackBuffed, Attack, unit.AttackAepLvl),
       changed(unit.SpeedAttribute, unit.SpeedBuffed, Speed, unit.SpeedAepLvl),
       ChangedShare(unit.Defence, unit.ArmorBuffed), ChangedShare(unit.CriticalHit, unit.CriticalBuffed),
       ShareInPercent(shown(unit.CriticalMultiplier))});
}

}  // namespace Zal
