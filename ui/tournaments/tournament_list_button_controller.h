// The button that leads to the tournaments. It says whether one runs, comes, or has rewards for the player,
// and tells him why he can't go there yet.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "engine/interface/button.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/timer.h"

namespace Zal {

// Other places lead there as well, also while the page with the button is out of view, or isn't loaded.
class WayToTournaments : public Engine::Component {
 public:
  // The list, or why it stays closed.
  static void Open();

 private:
  void OnCreated() override;
};

class TournamentListButtonController : public Engine::Component {
 public:
  static constexpr float WIDTH = 488, HEIGHT = 112;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void RefreshState();
  // While there are neither tournaments nor a championship, there is no button.
  bool IsShown() const { return _tournamentButton->Owner().IsActiveSelf(); }

 private:
  void OnEnabled() override;
  void CountDown(const char* preText, int64_t moment);

  Engine::Ref<Engine::Button> _tournamentButton;
  Engine::Ref<CallToActionNotification> _badge;  // for rewards that wait
  Engine::Ref<Timer> _timer;
};

}  // namespace Zal
