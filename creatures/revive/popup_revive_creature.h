// Brings back creatures that fell in a tour or on a trial isle: one for a price, or several for free.
#pragma once
#include "creatures/revive/creature_revive_card.h"
#include "data/records/resources/resource_cost.h"
#include "engine/tasks/task.h"
#include "ui/popups/popup.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupReviveCreature : public Popup {
 public:
  using Creatures = std::vector<Ptr<Creature>>;
  // Asks the server, and answers whether they are back.
  using ReviveAction = std::function<Engine::Task<bool>(const Creatures&)>;

  static constexpr std::string_view POPUP_ID = "PopupReviveCreature";
  // --- What callers pass
  static constexpr Key<bool> IS_ISLE_OF_TRIALS = "iot";  // otherwise it is a tour
  static constexpr Key<Creatures> CREATURES = "cre";
  static constexpr Key<ReviveAction> CONFIRMATION_ACTION = "ca";
  static constexpr Key<int64_t> END_TIMESTAMP = "ets";  // of the tour or the isle
  static constexpr Key<int32_t> NUMBER_OF_REVIVES_REMAINING = "nrr";
  static constexpr Key<Ptr<IResourceCost>> REVIVE_COST = "rc";  // none when it is free

  // Nothing opens when something is wrong with what is passed; the log says what.
  static void OpenPopup(const Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void ShowCost();
  void OnBuyButtonPressed();
  Engine::Routine Revive();
  void ShowRevival() const;
  // Prices differ by the creature's rarity.
  int32_t PriceLevel() const;

  Ref<Text> _title;
  Ref<Timer> _eventTimer;
  Ref<Engine::SceneObject> _creaturesRoot;
  Ref<Text> _revivesRemainingText;
  Ref<PriceButton> _buyButton;
  Ref<Button> _freeReviveButton;
  Ref<Button> _closeButton;

  Creatures _creatures;
  ReviveAction _confirmAction;
  Ptr<IResourceCost> _reviveCost;
  int32_t _numberOfRevivesRemaining = 0;
  bool _isOnIsle = false;
};

}  // namespace Zal
