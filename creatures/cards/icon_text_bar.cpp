#include "creatures/cards/icon_text_bar.h"

#include <cmath>

#include "base/values/numbers.h"
#include "core/util/localize.h"
#include "creatures/cards/card_parts.h"
#include "creatures/stats/aep_helper.h"
#include "creatures/stats/creature_helper.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/rendering/sprite.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

constexpr float WIDTH = 224, HEIGHT = 44;

struct ShownStat {
  std::string_view Icon;
  const AepStats& Boost;
  float Value;
  SorvelResourceType BoostResource;
  const char* ClampedKey;
};

ShownStat StatOf(const Stats& stats, RosterSortingType sortingType) {
  if (sortingType == RosterSortingType::Speed) {
    return {AEPHelper::SPEED, stats.SpeedStat, float(Orvex::RoundHalfToEven(stats.SpeedStat.Speed)),
            SorvelResourceType::AEP_Speed, "SpeedBoostClamped"};
  }
  if (sortingType == RosterSortingType::Health) {
    return {AEPHelper::HEALTH, stats.HealthStat, std::floor(stats.HealthStat.Total),
            SorvelResourceType::AEP_Health, "HealthBoostClamped"};
  }
  return {AEPHelper::ATTACK, stats.AttackStat, std::floor(stats.AttackStat.Attack),
          SorvelResourceType::AEP_Attack, "AttackBoostClamped"};
}

bool CanRaise(const ShownStat& stat) {
  const int64_t needed = stat.Boost.PointsNextLevel;
  return needed != -1 &&
         ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(stat.BoostResource)) >= needed;
}

}  // namespace

void IconTextBarController::Describe(Engine::Fields& fields) {
  fields("Icon", Icon);
  fields("Text", Text);
}

void IconTextBarController::ArrangeTemplate() {
  PlacePart(*Icon, {34, 4, 36, 36});
  PlacePart(*Text, {74, 0, WIDTH - 74, HEIGHT});
  Icon->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  StyleLabel(*Text, 32, Engine::TextAlignment::Left);
}

void IconTextBar::Describe(Engine::Fields& fields) {
  fields("_text", _text);
  fields("_textWithIconController", _textWithIconController);
  fields("_canShowUpgradeIcon", CanShowUpgradeIcon);
}

void IconTextBar::ArrangeTemplate() {
  PlacePart(*this, {6, 16, WIDTH, HEIGHT});
  PlacePart(*_text, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_textWithIconController, {0, 0, WIDTH, HEIGHT});
  StyleLabel(*_text, 28, Engine::TextAlignment::Centre);
}

void IconTextBar::ShowsStat(bool showsStat) {
  _text->Owner().SetActive(!showsStat);
  _textWithIconController->Owner().SetActive(showsStat);
}

void IconTextBar::SetName(const CreatureStaticData& species) {
  ShowsStat(false);
  _text->SetText(Localize(species.LocalizedKeyName));
}

void IconTextBar::SetValue(const std::string& value, std::string_view icon) {
  ShowsStat(true);
  Value().SetText(value);
  const std::optional<AssetIdentifier> picture = AEPHelper::GetRosterAEPIcon(icon);
  _textWithIconController->Icon->Owner().SetActive(bool(picture));
  if (picture) _textWithIconController->Icon->LoadImageFromBundle(*picture);
}

void IconTextBar::Refresh(const Creature& creature, RosterSortingType sortingType) {
  const bool isStat = sortingType == RosterSortingType::Speed || sortingType == RosterSortingType::Health ||
                      sortingType == RosterSortingType::Attack;
  if (!isStat) return SetName(*creature.Data);
  const Stats stats = CreatureHelper::CalculateStats(creature);
  const ShownStat stat = StatOf(stats, sortingType);
  const bool isUpgradeShown = CanShowUpgradeIcon && CanRaise(stat);
  SetValue(std::to_string(static_cast<int64_t>(stat.Value)), isUpgradeShown ? AEPHelper::UPGRADE : stat.Icon);
  AEPHelper::SetAepTextColor(Value(), stat.Boost.Level, stat.Boost.IsMaxLevel,
                             creature.Metadata.Contains(stat.ClampedKey));
}

}  // namespace Zal
