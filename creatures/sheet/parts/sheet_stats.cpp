#include "creatures/sheet/parts/sheet_stats.h"

#include <algorithm>
#include <cmath>

#include "content/audio/audio_manager.h"
#include "core/params/parameters.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "creatures/sheet/lab/evolve_flow.h"
#include "creatures/stats/aep_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/framework/running_game.h"
#include "engine/interface/layout_group.h"
#include "engine/rendering/sprite.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/main_menu/top_bar_buttons.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using BoostType = AepTierData::AttributeType;

namespace {

constexpr float CELL_WIDTH = 320, CELL_HEIGHT = 104, ICON = 64, COUNT_TIME = 0.6f, TIME_BETWEEN = 0.35f;
constexpr Engine::Colour GROWING = Engine::Hex(0x9BE85A);

// -1 where there is none.
float NextLevelOf(const Stats& stats, EAttributeType stat) {
  return stat == EAttributeType::Health   ? stats.HealthStat.NextLevel
         : stat == EAttributeType::Attack ? stats.AttackStat.NextLevel
                                          : -1;
}

}  // namespace

float ValueOf(const Stats& stats, EAttributeType stat) {
  switch (stat) {
    case EAttributeType::Health:
      return stats.HealthStat.Total;
    case EAttributeType::Attack:
      return stats.AttackStat.Attack;
    case EAttributeType::Speed:
      return stats.SpeedStat.Speed;
    case EAttributeType::Defense:
      return stats.Defense;
    case EAttributeType::CriticalHitChance:
      return stats.CriticalChance;
    default:
      return stats.CriticalMultiplier;
  }
}

BoostType BoostOf(EAttributeType stat) {
  switch (stat) {
    case EAttributeType::Health:
      return BoostType::Health;
    case EAttributeType::Attack:
      return BoostType::Attack;
    case EAttributeType::Speed:
      return BoostType::Speed;
    default:
      return BoostType::Invalid;
  }
}

bool ShowBoost(const Creature& creature, BoostType type, Engine::Text& value, Engine::Image& progress) {
  constexpr Engine::Colour ENOUGH{0.8f, 1, 0.486f, 1};
  const TierLevelInformation boost = CreatureHelper::GetBoost(creature, type);
  const bool isMax = boost.PointsForNextLevel == TierLevelInformation::MAX;
  AEPHelper::SetAepTextColor(value, boost.Level, isMax, false);
  const int64_t held = ResourceManager::Instance().GetCurrencyAmount(AEPHelper::GetAepResource(type));
  const auto price = static_cast<float>(std::max<int64_t>(boost.PointsForNextLevel, 1));
  progress.Type = Engine::ImageType::Filled;
  progress.SetFillAmount(isMax ? 0 : static_cast<float>(held) / price);
  const bool isEnough = !isMax && held >= boost.PointsForNextLevel &&
                        !RunningGame::Current().IsInSanctuary(creature.CreatureDataId);
  progress.Colour = isEnough ? ENOUGH : AEPHelper::ColorAep;
  return isEnough;
}

// --- One stat

void CharacterSheetStatsContainer::Describe(Fields& fields) {
  fields("_hint", _hint, Engine::OnSameObject{});
  fields("_icon", _icon);
  fields("_value", _value);
  fields("_gain", _gain);
  fields("_prestigeIcon", _prestigeIcon);
  fields("_upgradeIcon", _upgradeIcon);
  fields("_boostBar", _boostBar);
}

void CharacterSheetStatsContainer::ArrangeTemplate() {
  Sibling<Engine::Image>().SetAlpha(0);  // to be touched
  const float left = -CELL_WIDTH / 2;
  PutPart(_icon->Owner(), {left + 48, 8}, {ICON, ICON});
  PutPart(_value->Owner(), {left + 196, 8}, {216, 64});
  PutPart(_prestigeIcon->Owner(), {left + 24, 30}, {34, 34});
  PutPart(_gain->Owner(), {left + 258, 8}, {110, 48});
  PutPart(_upgradeIcon->Owner(), {left + 294, 10}, {38, 38});
  _gain->FontSize = 32;
  _gain->IsBold = true;
  _gain->Alignment = Engine::TextAlignment::Right;
  _gain->Colour = GROWING;
  _gain->IsRaycastTarget = false;
  _upgradeIcon->Sprite = New<Engine::Sprite>("upgrade");
  PutPart(_boostBar->Owner(), {left + 150, -CELL_HEIGHT / 2 + 12}, {260, 14});
  _value->FontSize = 42;
  _value->IsBold = true;
  _value->Alignment = Engine::TextAlignment::Left;
  _value->SetText("");  // or it would be centred, and its gain written over it
  _prestigeIcon->Sprite = New<Engine::Sprite>("Icon_Prestige");
  for (const auto& image : {_icon, _prestigeIcon, _upgradeIcon}) image->IsRaycastTarget = false;
  _value->IsRaycastTarget = false;
  _boostBar->IsRaycastTarget = false;
}

void CharacterSheetStatsContainer::Show(const StatLook& look, const Creature& creature, const Stats& stats) {
  const BoostType boost = BoostOf(look.Stat);
  _icon->Sprite = New<Engine::Sprite>(look.Icon);
  _value->Colour = {};
  _gain->SetText("");
  _upgradeIcon->Owner().SetActive(false);
  ShowNumber(look, look.NumberOf(ValueOf(stats, look.Stat)));
  _prestigeIcon->Owner().SetActive(
      CreaturePrestigeHelper::IsStatBoostedByPrestige(*creature.Data, creature.CreaturePrestigeLevel, boost));
  _boostBar->Owner().SetActive(boost != BoostType::Invalid);
  if (boost != BoostType::Invalid) ShowBoosts(creature, boost);
  const float next = NextLevelOf(stats, look.Stat);
  const bool grows = look.Stat == EAttributeType::Health || look.Stat == EAttributeType::Attack;
  _hint->SetText(Localize(look.Name), next > 0 ? Localize("IDS_NEXT_LEVEL", {look.TextOf(next)})
                                      : grows  ? Localize("IDS_MAX_LEVEL")
                                               : "");
}

void CharacterSheetStatsContainer::ShowBoosts(const Creature& creature, BoostType type) {
  const bool isEnough = ShowBoost(creature, type, *_value, *_boostBar);
  const AepLevelLimit limit = AEPHelper::GetCreatureAepLevelLimit(creature);
  _upgradeIcon->Owner().SetActive(isEnough && limit.Current < limit.Max &&
                                  PlayerSave::Instance().IsFeatureUnlocked("AEPs"));
}

void CharacterSheetStatsContainer::ShowGrowth(const StatLook& look, int32_t number, int32_t gained) {
  _upgradeIcon->Owner().SetActive(false);
  _gain->SetText("+" + look.TextOf(gained));
  _value->Colour = GROWING;
  ShowNumber(look, number);
}

// --- All of them

void CharacterSheetStats::Describe(Fields& fields) {
  fields("_gridParent", _gridParent);
  fields("_stats", _stats, Engine::Count{static_cast<int>(StatLook::All().size())});
}

void CharacterSheetStats::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_gridParent, {CELL_WIDTH, CELL_HEIGHT}, {8, 8}, 3);
  for (const auto& stat : _stats) {
    stat->Owner().SetParent(&*_gridParent, Engine::KeepPlace::Local);
    LeaveToGroup(stat->Owner());
  }
}

// The events that come while the section isn't shown count, too.
void CharacterSheetStats::OnCreated() {
  const auto setOpen = [this](bool isOpen) {
    _isBoostMenuOpen = isOpen;
    const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
    if (sheet.CreatureStaticData) Owner().SetActive(Refresh(sheet));
  };
  _listeners.Add(EventDelegate::OpenCharactersheetAepEvent, [setOpen](BoostType) { setOpen(true); });
  _listeners.Add(EventDelegate::CloseCharactersheetAepEvent, [setOpen] {
    setOpen(false);
    EventDelegate::FireHideOrShowGenericDnaPanel(true);
  });
  // Some tokens may be spent by themselves as it grows.
  _listeners.Add(EventDelegate::SavePreviousStatLevelsEvent, [this](const auto&) {
    const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
    if (creature) _statsBefore = CreatureHelper::CalculateStats(*creature);
  });
  _listeners.Add(EventDelegate::StatsUpdateEvent, this, &CharacterSheetStats::OnStatsUpdate);
}

void CharacterSheetStats::OnEnabled() {
  const std::span<const StatLook> looks = StatLook::All();
  for (size_t i = 0; i < _stats.size(); i++) {
    _listeners.Add(_stats[i]->Touch().Tapped, [this, &look = looks[i], &cell = *_stats[i]] {
      if (BoostOf(look.Stat) == BoostType::Invalid) return Tooltip::Show(cell, Localize(look.Name), "");
      OpenBoosts(look.Stat);
    });
  }
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) {
    if (!_whenCounted) Refresh(CharacterSheetModel::Instance());
  });
}

void CharacterSheetStats::OnDisabled() {
  if (const auto whenDone = std::exchange(_whenCounted, nullptr)) whenDone();
}

bool CharacterSheetStats::Refresh(const CharacterSheetModel& sheet) {
  const Ptr<Creature> creature = sheet.IsCreatureOwned ? sheet.FindCreature() : nullptr;
  if (!creature || _isBoostMenuOpen) return false;
  const Stats stats = CreatureHelper::CalculateStats(*creature);
  const std::span<const StatLook> looks = StatLook::All();
  for (size_t i = 0; i < _stats.size(); i++) _stats[i]->Show(looks[i], *creature, stats);
  EventDelegate::FireStatsSectionRefreshedEvent();
  return true;
}

void CharacterSheetStats::OpenBoosts(EAttributeType stat) {
  if (CharacterSheetModel::Instance().AskToLeaveConversion()) return;
  EventDelegate::FireHideOrShowGenericDnaPanel(false);
  EventDelegate::FireSetTopBarLayout(TopBarLayout::AEPs, nullptr);
  EventDelegate::FireOpenCharactersheetAepEvent(BoostOf(stat));
}

// --- Growth

void CharacterSheetStats::OnStatsUpdate(const Ptr<Parameters>& parameters) {
  const auto whenDone = parameters->getParam(EvolveFlowParameters::WHEN_COUNTED);
  const auto creature = parameters->getParam(EvolveFlowParameters::CREATURE_DATA_ID);
  const bool isNew = parameters->getParam(EvolveFlowParameters::IS_NEW);
  if (isNew || !creature || !Owner().IsActive() || _whenCounted) return whenDone();
  Start(CountUp(creature, whenDone));
}

Engine::Routine CharacterSheetStats::CountUp(Ptr<Creature> creature, std::function<void()> whenDone) {
  _whenCounted = std::move(whenDone);
  CreatureLevels before = CreatureLevels::Of(*creature);
  before.Creature = std::max(before.Creature - 1, 0);
  const Stats old = _statsBefore ? *_statsBefore : CreatureHelper::CalculateStats(*creature, before);
  _statsBefore.reset();
  const Stats now = CreatureHelper::CalculateStats(*creature);
  // One after the other.
  const std::span<const StatLook> looks = StatLook::All();
  for (size_t i = 0; i < looks.size(); i++) {
    const int32_t from = looks[i].NumberOf(ValueOf(old, looks[i].Stat)),
                  to = looks[i].NumberOf(ValueOf(now, looks[i].Stat));
    if (from >= to) continue;
    AudioManager::Instance().PlayPointIncreaseSound();
    Start(Animate(COUNT_TIME, Easing::Linear, [this, i, from, to](float progress) {
      const float number = static_cast<float>(from) + static_cast<float>(to - from) * progress;
      _stats[i]->ShowGrowth(StatLook::All()[i], static_cast<int32_t>(std::lround(number)), to - from);
    }));
    co_await Engine::Seconds(TIME_BETWEEN);
  }
  co_await Engine::Seconds(COUNT_TIME);
  if (const auto done = std::exchange(_whenCounted, nullptr)) done();
}

}  // namespace Zal
