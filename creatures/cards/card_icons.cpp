#include "creatures/cards/card_icons.h"

#include "data/framework/assets_manager.h"

namespace Zal {

void CreatureClassIcon::SetCreatureClass(const Engine::Ptr<CreatureClass>& data, bool isShown) {
  if (!data) return;
  const std::optional<AssetIdentifier> icon = data->Icon.GetNoWarning();
  _hasIcon = bool(icon);
  SetActive(isShown);
  if (icon) LoadImageFromBundle(*icon);
}

void CreatureTimeActiveIcon::SetTimeActive(TimePeriodInGeo timeActive, bool isShown) {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const auto icon = config ? config->GetTimeActiveIcon(timeActive).GetNoWarning() : std::nullopt;
  SetActive(isShown && icon);
  if (icon) LoadImageFromBundle(*icon);
}

}  // namespace Zal
