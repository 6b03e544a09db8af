// The loading screen over the whole game. Whoever takes the player to another game state shows it before the
// state's scenes load, and closes it once they are ready. Whoever leads him somewhere within a function keeps it as a
// LoadingCover. Main thread only.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/forward.h"
#include "events/game_state.h"

namespace Zal {

struct BundleOperation;
class LoadingScreen;

class LoadingScreenManager : public ComponentSingleton<LoadingScreenManager> {
 public:
  // The picture is that of the state being entered; some states have none.
  void ShowLoadingScreen(GameState nextState);
  void CloseLoadingScreen();
  bool IsLoadingScreenActive() const;
  // How often it has been shown: it belongs to whoever did so last.
  int32_t Showings() const { return _showings; }

  // Played while the loading screens of these states are shown. May be none.
  Engine::Ptr<AudioEvent> DroneScreenSound, LabScreenSound;

  struct Progress {
    int64_t Total = 0, Remaining = 0;
    bool operator==(const Progress&) const = default;
  };
  // In bytes. One whose size isn't known counts as a million.
  static Progress ProgressOf(const std::vector<BundleOperation>& downloads);

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  void OnDownloadOperationPushed();
  void ChangeSound(const Engine::Ptr<AudioEvent>& sound);

  Engine::Ref<LoadingScreen> _screen;
  int32_t _soundId = 0;
  int32_t _showings = 0;
};

// The loading screen as long as this lives, however it ends. Who shows it meanwhile for a way of his own keeps it.
class LoadingCover {
 public:
  explicit LoadingCover(GameState nextState);
  ~LoadingCover();
  LoadingCover(const LoadingCover&) = delete;
  LoadingCover& operator=(const LoadingCover&) = delete;

 private:
  const int32_t _showing;
};

}  // namespace Zal
