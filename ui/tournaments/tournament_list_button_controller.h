// The button that leads to the tournaments. It says whether one runs, comes, or has rewards for the player,
// and tells him why he can't go there yet.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "engine/interface/button.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/timer.h"

namespace Zal {

class TournamentListButtonController : public Engine::Component {
 public:
  static constexpr float WIDTH = 488, HEIGHT = 112;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void RefreshState();
  void OpenTournamentListPopup();
  // While there are neither tournaments nor a championship, there is no button.
  bool IsShown() const { return _tournamentButton->Owner().IsActiveSelf(); }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void CountDown(const char* preText, int64_t moment);

  Engine::Ref<Engine::Button> _tournamentButton;
  Engine::Ref<CallToActionNotification> _badge;  // for rewards that wait
  Engine::Ref<Timer> _timer;
  std::string _refusal;  // why the list stays closed: a localisation key, or empty
};

}  // namespace Zal
