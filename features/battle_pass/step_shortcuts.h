// Two buttons over the ends of a long list, such as a pass's steps. Each leads to the nearest step beyond what is in sight that
// is worth a look:
//
//   StepShortcuts _shortcuts{_upButton, _downButton};                              // after these fields of the popup
//   _shortcuts.Place(*_steps->GetAbove<Engine::ScrollView>());                     // in OnFirstFrame
//   _shortcuts.Show(_rows, [&](int32_t step) { return InterestOf(pass, step); });  // now and then
//   if (const auto step = _shortcuts.StepAt(*_upButton)) …                         // after a tap
#pragma once
#include <functional>
#include <map>
#include <optional>

#include "data/records/resources/reward_data.h"
#include "engine/interface/button.h"
#include "engine/interface/scroll_view.h"
#include "ui/widgets/rows.h"

namespace Zal {

// Why a step is worth a look while it is out of sight.
enum class StepInterest { None, Collectable, Precious, Next };

class StepShortcuts {
 public:
  using Interest = std::function<StepInterest(int32_t step)>;

  StepShortcuts(const Engine::Ref<Engine::Button>& up, const Engine::Ref<Engine::Button>& down)
      : _up(up), _down(down) {}

  // Of a precious step, what is precious about it: its picture is on the button.
  std::function<Ptr<RewardData>(int32_t step)> TreasureOf;
  // What its button says, where the words of passes don't fit.
  std::function<std::string(int32_t step)> LabelOf;

  // From then on, each step has its place, so that the list can be moved to one.
  void Place(Engine::ScrollView& view);
  template <class Row>
  void Show(const Rows<Row>& rows, const Interest& interestOf) {
    std::vector<bool> isInSight;
    for (size_t i = 0; i < rows.Count(); i++) isInSight.push_back(IsInSight(rows[i]));
    Show(isInSight, interestOf);
  }
  void Hide() { Show(std::vector<bool>(), nullptr); }
  // At least half of it.
  bool IsInSight(const Engine::Component& row) const;
  // One whose reward the player can collect.
  template <class Row>
  bool IsCollectableInSight(const Rows<Row>& rows, const Interest& interestOf) const {
    for (size_t i = 0; i < rows.Count(); i++)
      if (interestOf(int32_t(i)) == StepInterest::Collectable && IsInSight(rows[i])) return true;
    return false;
  }
  // None while the button isn't there.
  std::optional<int32_t> StepAt(const Engine::Button& button) const {
    return &button == _up.Get() ? _above : _below;
  }

 private:
  void Show(const std::vector<bool>& isInSight, const Interest& interestOf);
  void Show(Engine::Button& button, std::optional<int32_t> step, const Interest& interestOf);
  void ShowTreasure(Engine::Button& button, const Ptr<RewardData>& treasure);

  const Engine::Ref<Engine::Button>&_up, &_down;
  Engine::Ref<Engine::ScrollView> _view;
  std::optional<int32_t> _above, _below;
  std::map<const Engine::Button*, Ptr<RewardData>> _treasures;  // that are shown
};

}  // namespace Zal
