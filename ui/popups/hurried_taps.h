// A tap presses what the player has seen. No screen has to see to it:
//
// - Who taps again at the same place means what was there the first time. What has come there since isn't pressed before he
//   can have seen it: the question "50,000 DNA?", another button, the next row of a list, the same button with other words,
//   or a creature on the map that a popup had covered. Taps elsewhere are answered at once.
// - A row of a list that has closed up, or was built anew, is new where it stands now, wherever the last tap was.
// - Who taps the same button quickly, again and again, means each tap: "+", or "Give 10". Only a price is seen first, so that
//   a double tap buys a single level.
// - A double tap doesn't close the menu that its first tap has opened, nor turn a switch back.
// - A popup may open by itself while a finger is on its way. It takes none in its first moments.
//
// Scripted taps on a component (engine/interface/tap.h) have looked first. What must be read as well has LetReadFirst.
#pragma once
#include "engine/interface/button.h"
#include "ui/popups/seen_entries.h"

namespace Zal {

class HurriedTaps final : public Engine::Component {
 public:
  void OnPopupOpened(Engine::SceneObject& popup);

 private:
  // What a tap would press.
  struct Target {
    Engine::Ref<Engine::SceneObject> Object;
    std::string Words;
    bool HearsTaps = false;  // also once the object is gone
    bool operator==(const Target&) const = default;
  };
  static Target TargetOf(const Engine::Ref<Engine::SceneObject>& under);

  void OnCreated() override;
  void OnDestroyed() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnPressed(const Engine::PointerEvent& press);
  void OnReleased(const Engine::PointerEvent& press);
  bool IsHurried(const Engine::PointerEvent& press);
  bool IsHurriedAgain() const;
  void Look();

  bool _isHurried = false;  // the present press

  Engine::Vector2 _place;      // of the last tap
  Target _meant, _shown;       // what was there then, and what is there now
  std::string _label;          // what the button said then, with its numbers
  bool _wasOn = false;         // the switch
  size_t _opened = 0;          // how many panels had opened before
  float _secondsSinceTap = 0;  // without those in which he could do nothing but wait
  float _secondsPassed = 0;    // with them
  float _secondsShown = 0;
  float _secondsReady = 0;  // since what he tapped can be tapped again

  SeenEntries _seen;  // since the last tap

  Engine::Ref<Engine::SceneObject> _popup;  // the last one
  float _secondsSincePopup = 0;
};

}  // namespace Zal
