// Leads to the one tournament that matters most to the player: whose rewards wait for him, in which he is, or which he could
// enter, also soon. Hidden while there is none, or he can't take part in any.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "engine/interface/button.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class OpenTournamentButton : public Engine::Component {
 public:
  static constexpr float WIDTH = 560, HEIGHT = 100;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void Refresh();
  void ShowTime();

  Engine::Ref<Engine::Button> _featuredButton;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<Timer> _timer;
  Engine::Ptr<ITournamentEvent> _tournament;
};

}  // namespace Zal
