// The eye of a battle. It stands behind the player's side and sees both; it draws near to a creature that enters the
// board, to those between whom an ability is played, and to whom a heavy blow strikes. In a duel, it shows alone who
// strikes, until his blow falls. What it is to show is whole in view, between the bars of the interface, whatever
// the shape of the screen.
//
// It also hides the battle's interface while somebody enters, and shows it again.
#pragma once
#include "battle/match/unit.h"
#include "battle/model/battle_shot.h"
#include "engine/rendering/camera.h"

namespace Zal {

class BattleCamera : public Engine::Component {
 private:
  using Units = std::vector<Ref<Unit>>;

  // How much of the view's upper and lower half is free of bars and buttons.
  struct FreeView {
    float Above, Below;
  };
  struct Shot {
    Units Seen;                  // all that fight, when empty
    float Turn = 0, Height = 0;  // degrees around the board and above it
    // Where they are to be seen; otherwise it follows from what is played.
    std::optional<FreeView> Free = std::nullopt;
  };

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;

  void ListenToPlayback();
  void Take(BattleShot kind, Shot shot);
  // Who would stand before those that are to be seen dissolves until the next shot.
  void ClearView(BattleShot kind) const;
  static Shot ShotOfAll();
  void ShowAll();
  void ShowArrival(const Ref<Unit>& unit);
  void OnAnimationEnter(int32_t unitId, const std::string& animation);
  void OnAnimationDone(const std::string& animation);
  bool IsBoardFull() const;
  void ShowAbility(const AbilityResult& result);
  void ShowActor(const Ref<Unit>& unit);
  void LeaveActor();
  void ShowWinners(const Parameters& result);
  void OnHit(const HitResult& hit);
  void Shake(int32_t unitId, float strength);

  // The sun stands on the camera's side, and haze hides only what is far behind the board.
  void LightBoard() const;
  static Units GetAllInPlace();
  FreeView FreeFor(const Units& units) const;
  Engine::Vector3 PlaceForShot(const Engine::Quaternion& direction) const;
  // Where the camera stands to see them all when it looks this way.
  Engine::Vector3 PlaceFor(const Units& units, const Engine::Quaternion& direction) const;

  Ref<Engine::Camera> _camera;
  Shot _shot;
  bool _isActorAlone = false;
  bool _isAtPlace = false;
  Engine::Vector3 _place;  // without the shaking
  Engine::Quaternion _direction;
  float _shaking = 0;
  Ref<Unit> _struck;  // by a heavy blow
  double _struckUntil = 0;
};

}  // namespace Zal
