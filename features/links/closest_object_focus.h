// Opens the view of the first fitting thing on the map, for whoever sends the player there: a raid, a supply drop or a
// challenge of a live event. What fits may still load; then this waits for it. Part of the map.
//
//   const FocusResult result = co_await ClosestObjectFocus::Instance().FocusClosestRaid();
//   if (!result.Controller && !result.Canceled) Say("IDS_...");  // there is none in reach
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"
#include "engine/tasks/task.h"

namespace Zal {

struct FocusResult {
  bool Canceled = false;  // the player went elsewhere meanwhile
  Engine::Ref<Engine::Component> Controller;
};

class ClosestObjectFocus : public ComponentSingleton<ClosestObjectFocus> {
 public:
  using Result = Engine::Task<FocusResult>;

  // One search at a time: a new one ends the one before.
  Result FocusClosestRaid() { return Begin(&FindRaid); }
  Result FocusClosestESD() { return Begin(&FindSupplyDrop); }
  Result FocusClosestPVE() { return Begin(&FindChallenge); }
  // Any supply drop that can be opened now. Those in reach come first; one that isn't says how far it is.
  Result FocusClosestSupplyDrop() { return Begin(&FindAnySupplyDrop); }
  // The player has turned to something else on the map, or over it.
  static void WhenOtherIsOpened(Engine::Listeners& listeners, const std::function<void()>& call);

 private:
  enum class Wait { None, UntilLoaded, ForAWhile };
  struct Found {
    Engine::Ref<Engine::Component> Controller;
    std::function<void()> Focus;
    Wait Wait = Wait::None;  // for things that aren't there yet
  };
  using Search = Found (*)();

  static Found FindRaid();
  static Found FindSupplyDrop();
  static Found FindChallenge();
  static Found FindAnySupplyDrop();

  void OnFrame() override;
  void OnShutDown() override { End({.Canceled = true}); }
  Result Begin(Search search);
  void LookAgain();
  void End(const FocusResult& result);

  Search _search = nullptr;
  std::optional<Engine::TaskSource<FocusResult>> _result;
  double _givesUpAt = 0;
  Engine::Listeners _navigation;
};

}  // namespace Zal
