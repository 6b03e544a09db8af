// What covers the game while another part of it loads: where the player is going, and how far the downloads
// are. LoadingScreenManager shows it. Where its parts stand is said in assets/layouts/LoadingScreen.txt.
#pragma once
#include "creatures/figure/mascot.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "events/game_state.h"
#include "ui/shell/loading_screen_drone.h"
#include "ui/shell/loading_screen_progress_bar.h"

namespace Zal {

class LoadingScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // States that loading_screen.cpp doesn't list leave the screen plain.
  void ShowWayTo(GameState state);
  LoadingScreenProgressBar& ProgressBar() const { return *_progressBar; }

 private:
  Engine::Ref<Engine::Canvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::CanvasGroup> _picture;  // loading_picture.h fills it
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Image> _placeSymbol;
  Engine::Ref<Mascot> _mascot;
  Engine::Ref<LoadingScreenDrone> _droneTip;
  Engine::Ref<Engine::Image> _loadingIcon;
  Engine::Ref<LoadingScreenProgressBar> _progressBar;
};

}  // namespace Zal
