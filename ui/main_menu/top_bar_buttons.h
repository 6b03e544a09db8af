// The bar at the top of the main menu: who the player is, and what he has. Screens below it choose what it
// counts, and hide it:
//
//   EventDelegate::FireSetTopBarLayout(TopBarLayout::GenericDnas, species);
//   EventDelegate::OnHideTopHud();
//
// A tap on a resource, but for DNA, leads to where it is sold, and one on the name to another name.
#pragma once
#include "core/tween/easing.h"
#include "data/records/store/shop_category.h"
#include "engine/interface/layout_group.h"
#include "ui/main_menu/currency_pill.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/experience_and_level_handler.h"

namespace Zal {

enum class TopBarLayout : int32_t { Currencies, AEPs, BrawlCurrencies, GenericDnas };

class TopBarButtons : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnEnabled() override;

  void ArrangePlayer();
  void ArrangeResources();
  void ShowName();
  void OnTap(Engine::Event<>& clicked, std::function<void()> act);
  void LeadToStore(CurrencyPill& pill, const char* entryPointName, ShopCategory category);
  static void GoToStore(const std::string& entryPointName, ShopCategory category);

  void SetButtonsLayout(TopBarLayout layout, const Engine::Ptr<CreatureStaticData>& creature);
  void ShowGenericDna(const CreatureStaticData& creature);
  void SetHidden(bool isHidden);
  // What the player has, and the ways to the store.
  void SetButtonsShown(bool areShown);

  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<Engine::Text> _playerName;
  Engine::Ref<Engine::Button> _nameButton;     // over the name and the level
  Engine::Ref<Engine::Button> _profileButton;  // over the level alone
  Engine::Ref<CallToActionNotification> _profileBadge;
  Engine::Ref<ExperienceAndLevelHandler> _experience;
  Engine::Ref<Engine::HorizontalLayoutGroup> _currenciesContainer, _aepsContainer;
  Engine::Ref<CurrencyPill> _softCashButton, _hardCashButton, _dartButton, _brawlCoinButton;
  Engine::Ref<CurrencyPill> _genericDnaCounter;
  Engine::Ref<CurrencyPill> _aepAttackButton, _aepHealthButton, _aepSpeedButton;
  bool _isHidden = false;
  Engine::RoutineHandle _slide;
};

}  // namespace Zal
