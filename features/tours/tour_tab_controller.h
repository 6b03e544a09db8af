// The page of the running tour, over its map: which one it is, how long it goes on and how far the player is; a tap tells more.
// Where a tour can be played anew, the player does so here. Who comes to a new tour for the first time is told how strong his
// opponents are.
#pragma once
#include "data/records/events/tour_events.h"
#include "engine/interface/button.h"
#include "engine/scene/routine.h"
#include "ui/widgets/button_simple_states.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class TourTabController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Why the player can't come here now; empty when he can.
  static std::string GetObstacle();
  // For the tab: a lock, how long the tour still runs, or when the next one begins; empty without any.
  static std::string DescribeState();
  // He is told anew of the tour's opponents when he comes to it next.
  static void ForgetVisit();

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  void RefreshLayout();
  void SetupRestartButton();
  Engine::Routine Enter();
  static void ShowIntroduction(const TourEvent& season, const TourBattleEvent& tour);

  Engine::Ref<Engine::Button> _infoBtn;
  Engine::Ref<PreviewImageLoader> _bannerImage;
  Engine::Ref<Engine::Text> _tourBattleEventTitle, _progress, _tourEventTitle;
  Engine::Ref<Timer> _subEventTimer, _mainEventTimer;
  Engine::Ref<ButtonSimpleStates> _restartEventButton;
  Engine::RoutineHandle _entering, _closing;
};

}  // namespace Zal
