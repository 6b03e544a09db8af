#include "creatures/figure/figure_reach.h"

#include <algorithm>
#include <limits>

#include "engine/scene/scene_object.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float AT_ONCE = 1;  // seconds, after which a pose has left the one before

// Where the corners of one bone are, seen from the skin.
struct Place {
  Vector3 Origin, X, Y, Z;

  Place(const SceneObject& skin, const SceneObject& bone) {
    const auto seen = [&](Vector3 point) { return skin.ToLocal(bone.ToWorld(point)); };
    Origin = seen({});
    X = seen({1, 0, 0}) - Origin, Y = seen({0, 1, 0}) - Origin, Z = seen({0, 0, 1}) - Origin;
  }
  Vector3 operator()(Vector3 point) const { return Origin + X * point.X + Y * point.Y + Z * point.Z; }
};

}  // namespace

// A motion that moves no bone teaches the pose where all of them stand.
FigureReach::FigureReach(Engine::Animator& animator, Engine::SkinnedRenderer& skin)
    : _animator(animator), _skin(skin) {
  for (const auto& bone : skin.Bones)
    _still->Tracks.push_back({bone->Name(), Engine::MotionTrack::Way::Up, "", {0}});
  _pose.Follow(animator.Owner(), _still, 0, AT_ONCE);
}

FigureReach::Room FigureReach::In(const std::vector<std::string>& states) {
  constexpr int TIMES = 10;
  constexpr float FAR = std::numeric_limits<float>::max();
  Room room{{FAR, FAR, FAR}, {-FAR, -FAR, -FAR}};
  const SceneObject& model = _animator->Owner();
  for (const std::string& state : states) {
    const auto* const known = _animator->Controller()->Find(state);
    for (int i = 0; known && known->Motion && i < TIMES; i++) {
      _pose.Follow(model, known->Motion, known->Motion->Length * float(i) / TIMES, AT_ONCE);
      Include(room);
    }
  }
  _pose.Follow(model, _still, 0, AT_ONCE);
  Include(room);
  return room;
}

void FigureReach::Include(Room& room) const {
  const Engine::Mesh& mesh = *_skin->Mesh;
  std::vector<Place> places;
  for (const auto& bone : _skin->Bones) places.emplace_back(_skin->Owner(), *bone);
  for (size_t i = 0; i < mesh.Vertices.size(); i++) {
    const auto bone = size_t(mesh.Bones[i]);
    const Vector3 at = places[bone](mesh.Vertices[i] - mesh.BonePlaces[bone]);
    room.Low = {std::min(room.Low.X, at.X), std::min(room.Low.Y, at.Y), std::min(room.Low.Z, at.Z)};
    room.High = {std::max(room.High.X, at.X), std::max(room.High.Y, at.Y), std::max(room.High.Z, at.Z)};
  }
}

}  // namespace Zal
