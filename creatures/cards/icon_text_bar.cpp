#include "creatures/cards/icon_text_bar.h"

#include <cmath>

#include "base/values/numbers.h"
#include "core/util/localize.h"
#include "creatures/stats/aep_helper.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/rendering/sprite.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 224, HEIGHT = 44;

bool CanRaise(const SortedStat& stat) {
  const int64_t needed = stat.Boost.PointsNextLevel;
  return needed != -1 &&
         ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(stat.BoostResource)) >= needed;
}

}  // namespace

SortedStat SortedStat::Of(const Stats& stats, RosterSortingType sortingType) {
  switch (sortingType) {
    case RosterSortingType::Speed:
      return {AEPHelper::SPEED, stats.SpeedStat.Speed, stats.SpeedStat, SorvelResourceType::AEP_Speed,
              "SpeedBoostClamped"};
    case RosterSortingType::Health:
      return {AEPHelper::HEALTH, stats.HealthStat.Total, stats.HealthStat, SorvelResourceType::AEP_Health,
              "HealthBoostClamped"};
    case RosterSortingType::Attack:
      return {AEPHelper::ATTACK, stats.AttackStat.Attack, stats.AttackStat, SorvelResourceType::AEP_Attack,
              "AttackBoostClamped"};
    default:
      return {};
  }
}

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

void IconTextBar::ShowStat(bool showsStat) {
  _text->Owner().SetActive(!showsStat);
  _textWithIconController->Owner().SetActive(showsStat);
}

void IconTextBar::SetName(const CreatureStaticData& species) {
  ShowStat(false);
  _text->SetText(Localize(species.LocalizedKeyName));
}

void IconTextBar::SetValue(const std::string& value, std::string_view icon) {
  ShowStat(true);
  Value().SetText(value);
  const std::optional<AssetIdentifier> picture = AEPHelper::GetRosterAEPIcon(icon);
  _textWithIconController->Icon->Owner().SetActive(bool(picture));
  if (picture) _textWithIconController->Icon->LoadImageFromBundle(*picture);
}

void IconTextBar::Refresh(const Creature& creature, RosterSortingType sortingType) {
  if (!IsStat(sortingType)) return SetName(*creature.Data);
  const SortedStat stat = SortedStat::Of(CreatureHelper::CalculateStats(creature), sortingType);
  const double value =
      sortingType == RosterSortingType::Speed ? Orvex::RoundHalfToEven(stat.Value) : std::floor(stat.Value);
  const bool isUpgradeShown = CanShowUpgradeIcon && CanRaise(stat);
  SetValue(std::to_string(static_cast<int64_t>(value)), isUpgradeShown ? AEPHelper::UPGRADE : stat.Icon);
  AEPHelper::SetAepTextColor(Value(), stat.Boost.Level, stat.Boost.IsMaxLevel,
                             creature.Metadata.Contains(stat.ClampedKey));
}

}  // namespace Zal
