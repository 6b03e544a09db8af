// One visual effect on a creature's body, from when it is asked for until it is over. Its template loads first; then it
// plays on the part of the body that its data name, and follows it if they say so.
//
//   const Ptr<Vfx> stars = Vfx::Show(data, {.Root = unit.Owner(), .Size = unit.GetSize()}, Vfx::Lasts::UntilEnded);
//   stars->Update();          // each frame
//   stars->End();             // with the animation that leads out of it
//
// It always gets over: what can't be made, loads too long, or is ended meanwhile, is never seen, and what should last
// as long as its animation but has none lasts a second. In the place of a look that is missing, a plain ring is seen.
#pragma once
#include "battle/model/unit_size.h"
#include "data/records/battles/vfx_data.h"
#include "data/records/creatures/family_static_data.h"
#include "engine/animation/animator.h"

namespace Zal {

using Engine::Ptr;
using Engine::Ref;
using Engine::SceneObject;

class Vfx : public Engine::Object {
 public:
  enum class Lasts { ItsAnimation, UntilEnded };
  // Those that come often are used again. That suits effects that change neither themselves nor the creature.
  enum class Comes { Seldom, Often };

  // On whom it is to be seen.
  struct Bearer {
    SceneObject& Root;  // the effect hangs below it
    UnitSize Size = UnitSize::Medium;
    bool IsTiny = false, IsBoss = false;
    BloodType Blood = BloodType::Default;
    SceneObject* Body = nullptr;  // one body of a group; the parts of the whole root otherwise
  };
  // None where there is nothing to show: blood that the player doesn't want to see, or what only critical hits have.
  static Ptr<Vfx> Show(const Ptr<VfxData>& data, const Bearer& bearer, Lasts lasts, bool isCritical = false,
                       Comes comes = Comes::Seldom);

  void Update();
  // While hidden it goes on.
  void SetShown(bool isShown);
  void End() { Lead("Out"); }
  void Break() { Lead("Break"); }
  void Remove();

  bool IsLoading() const { return _state == State::Loading; }
  bool IsEnding() const { return _state == State::Ending; }
  bool IsOver() const { return _state == State::Over; }
  const Ref<SceneObject>& Object() const { return _object; }

 private:
  enum class State { Loading, Playing, Ending, Over };
  enum class Moment { First, Later };

  void OnLoaded(SceneObject& original);
  SceneObject& Make(SceneObject& original);
  void Follow(Moment moment);
  void Lead(const std::string& ending);
  // Seconds; 0 for an animation that it doesn't have.
  float LengthOf(std::string_view partOfName) const;
  float MainLength() const;

  Ptr<VfxData> _data;
  Ref<SceneObject> _root, _bone, _object;
  Vector3 _scale;
  BloodType _blood = BloodType::Default;
  Lasts _lasts = Lasts::ItsAnimation;
  Comes _comes = Comes::Seldom;
  State _state = State::Loading;
  double _end = 0;  // of its present state, by the world's clock
  bool _isShown = true;
};

}  // namespace Zal
