// The sanctuaries that the player's alliance shares, which he can visit from afar.
#pragma once
#include "engine/scene/template.h"
#include "features/sanctuaries/shared/shared_sanctuary_manager.h"
#include "features/sanctuaries/widgets/sanctuary_creature_card.h"
#include "features/sanctuaries/widgets/sanctuary_level_controller.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/timer.h"

namespace Zal {

class SanctuaryListCellController : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void SetCell(const Ptr<SharedSanctuaryData>& data);
  const Ptr<SanctuaryObject>& Sanctuary() const { return _sanctuaryObject; }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  Engine::Task<> ShowSharer(int64_t account);
  void GoToSanctuary();

  Ref<SanctuaryLevelController> _levelIcon;
  Ref<Text> _sharerName, _creatureCounter;
  Ref<Timer> _expiresTimer;
  Ref<Button> _goToSanctuaryButton;
  std::vector<Ref<SanctuaryCreatureCard>> _cards;  // of those who live there, marked species first
  Ptr<SanctuaryObject> _sanctuaryObject;
  int64_t _timestampRedTimer = 0;  // milliseconds since 1970; from then on the time is red
};

class PopupSharedSanctuary : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSharedSanctuary";
  static constexpr Key<bool> SCROLL_TO_PREVIOUS_SANCTUARY = "ScrollToPreviousSanctuary";
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void Show(const SharedSanctuaryManager::Shared& sanctuaries);
  Engine::Routine ScrollToPrevious();

  Ref<Text> _title, _sanctuaryEmpty;
  Ref<Engine::SceneObject> _panelCell;
  Ref<Button> _closeButton;
  Rows<SanctuaryListCellController> _cells{_panelCell};
};

}  // namespace Zal
