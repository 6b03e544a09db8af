// Offers what fits the player's way: when he comes to the store or to a creature's sheet, or leaves them. The authored
// offers say to whom, the server how often. Main thread.
#pragma once
#include "core/singleton/component_singleton.h"
#include "events/main_menu_scene.h"
#include "store/offers/offer_conditions.h"

namespace Zal {

class StoreItemObject;

class ContextualOfferManager : public ComponentSingleton<ContextualOfferManager> {
 public:
  // For developers: shows an offer at once, to whomever it is meant. False when nothing of it can be bought.
  static bool Preview(const std::string& guid);

 private:
  void OnEnabled() override;

  void OnSceneSelected(MainMenuScene scene);
  void OnProductInspected(const StoreItemObject& item);
  void EnterSheet(const Ptr<CreatureStaticData>& species);
  void LeaveSheet();
  static void Consider(const OfferSituation& situation);

  MainMenuScene _scene = MainMenuScene::Unknown;
  OfferSituation _store, _sheet;
};

}  // namespace Zal
