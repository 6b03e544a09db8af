// What analytics learns of a button that was pressed: EventDelegate::FireButtonClick takes it.
#pragma once
#include <string>

#include "engine/core/object.h"

namespace Zal {

class ButtonClickParameters : public Engine::Object {
 public:
  // With the number on the button's badge.
  ButtonClickParameters(std::string id, std::string type, int32_t notifications)
      : buttonId(std::move(id)), buttonType(std::move(type)), numberCallToActionNotification(notifications) {}

  const std::string buttonId;
  const std::string buttonType;
  const int32_t numberCallToActionNotification;

  // Of some buttons only: what was chosen, or where it leads.
  std::string adsPopupButtonResult;
  std::string ftueFirstHybridRarity;
  std::string goToCreatureCollectionResult;
  std::string callToActionDestination;
  std::string featureNewsDestination;
};

}  // namespace Zal
