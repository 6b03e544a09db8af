// While a championship of the alliances runs: how many creatures the player has defeated in a tournament, and what his
// alliance gets once they are enough. Those that are new since he last looked fly into the bar.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"
#include "fx/interface/data_icons.h"

namespace Zal {

class ParticipationBonus : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Nothing is to be seen when the tournament has no bonus now.
  void Show(const ITournamentEvent& tournament);
  static bool IsOffered(const ITournamentEvent& tournament);

 private:
  void OnDisabled() override;
  void ShowCount(int64_t count);

  Engine::Ref<Engine::Text> _description;
  Engine::Ref<Engine::Slider> _progressBar;
  Engine::Ref<DataIconInstantiation> _icons;
  int64_t _wanted = 1;
  std::string _points;  // what there is to win
  bool _isGiven = false, _isOver = false, _isFlying = false;
};

}  // namespace Zal
