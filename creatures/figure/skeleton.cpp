#include "creatures/figure/skeleton.h"

#include <algorithm>

namespace Zal {

namespace {

using Engine::Vector3;
using Ring = Engine::MeshBuilder::Ring;

struct BoneFacts {
  const char* Name;
  Bone Parent;
};
constexpr BoneFacts BONES[] = {
    {"Body", Bone::Body},
    {"Hips", Bone::Body},
    {"Chest", Bone::Hips},
    {"Neck", Bone::Chest},
    {"Head", Bone::Neck},
    {"Jaw", Bone::Head},
    {"Tail", Bone::Hips},
    {"TailEnd", Bone::Tail},
    {"HindLegLeft", Bone::Hips},
    {"HindLegRight", Bone::Hips},
    {"HindFootLeft", Bone::HindLegLeft},
    {"HindFootRight", Bone::HindLegRight},
    {"ForeLegLeft", Bone::Chest},
    {"ForeLegRight", Bone::Chest},
    {"ForeFootLeft", Bone::ForeLegLeft},
    {"ForeFootRight", Bone::ForeLegRight},
    {"WingLeft", Bone::Chest},
    {"WingRight", Bone::Chest},
    {"Eyes", Bone::Head},
};
static_assert(std::size(BONES) == size_t(Bone::Count));

constexpr int TAIL_END = int(Bone::TailEnd), TAIL = int(Bone::Tail), HIPS = int(Bone::Hips),
              CHEST = int(Bone::Chest), NECK = int(Bone::Neck);

Skeleton Walking(float b) {
  return {{{{0, 0.78f, -0.98f}, 0.035f, 0.035f, TAIL_END},
           {{0, 0.68f, -0.72f}, 0.06f, 0.06f, TAIL},
           {{0, 0.6f, -0.46f}, 0.18f * b, 0.2f * b, HIPS},
           {{0, 0.58f, -0.14f}, 0.27f * b, 0.27f * b, HIPS},
           {{0, 0.64f, 0.2f}, 0.25f * b, 0.27f * b, CHEST},
           {{0, 0.82f, 0.42f}, 0.17f, 0.19f, NECK},
           {{0, 0.95f, 0.55f}, 0.14f, 0.15f, NECK}},
          {0, 1.02f, 0.68f},
          {{-0.17f * b, 0.54f, -0.32f}, {-0.2f * b, 0.28f, -0.3f}, {-0.2f * b, 0.05f, -0.32f}, 0.09f},
          {{-0.17f * b, 0.54f, 0.24f}, {-0.2f * b, 0.28f, 0.22f}, {-0.2f * b, 0.05f, 0.25f}, 0.085f},
          {}};
}

// Its arms reach below its hips.
Skeleton Standing(float b) {
  return {{{{0, 0.24f, -0.48f}, 0.03f, 0.03f, TAIL_END},
           {{0, 0.27f, -0.38f}, 0.06f, 0.06f, TAIL},
           {{0, 0.38f, -0.2f}, 0.17f * b, 0.16f * b, HIPS},
           {{0, 0.56f, -0.05f}, 0.26f * b, 0.24f * b, HIPS},
           {{0, 0.84f, 0.02f}, 0.25f * b, 0.2f * b, CHEST},
           {{0, 1.02f, 0.05f}, 0.15f, 0.14f, NECK},
           {{0, 1.12f, 0.08f}, 0.12f, 0.12f, NECK}},
          {0, 1.24f, 0.13f},
          {{-0.15f * b, 0.44f, -0.06f}, {-0.19f * b, 0.24f, 0.03f}, {-0.19f * b, 0.05f, -0.04f}, 0.1f},
          {{-0.24f * b, 0.9f, 0.03f}, {-0.37f * b, 0.64f, 0.02f}, {-0.34f * b, 0.38f, 0.14f}, 0.065f},
          {}};
}

Skeleton Flying(float b) {
  return {{{{0, 1.02f, -0.74f}, 0.03f, 0.03f, TAIL_END},
           {{0, 0.94f, -0.5f}, 0.05f, 0.05f, TAIL},
           {{0, 0.92f, -0.28f}, 0.13f * b, 0.14f * b, HIPS},
           {{0, 0.94f, -0.04f}, 0.21f * b, 0.22f * b, HIPS},
           {{0, 1.04f, 0.16f}, 0.19f * b, 0.2f * b, CHEST},
           {{0, 1.16f, 0.29f}, 0.13f, 0.14f, NECK},
           {{0, 1.22f, 0.35f}, 0.12f, 0.12f, NECK}},
          {0, 1.3f, 0.44f},
          {{-0.1f, 0.84f, -0.12f}, {-0.12f, 0.7f, -0.08f}, {-0.12f, 0.6f, -0.2f}, 0.045f},
          {{-0.1f, 0.88f, 0.14f}, {-0.13f, 0.74f, 0.2f}, {-0.13f, 0.66f, 0.1f}, 0.04f},
          {}};
}

Skeleton Crawling(float b) {
  return {{{{0, 0.44f, -1.12f}, 0.04f, 0.04f, TAIL_END},
           {{0, 0.3f, -0.84f}, 0.08f, 0.08f, TAIL},
           {{0, 0.26f, -0.5f}, 0.18f * b, 0.15f * b, HIPS},
           {{0, 0.29f, -0.12f}, 0.27f * b, 0.2f * b, HIPS},
           {{0, 0.32f, 0.26f}, 0.25f * b, 0.19f * b, CHEST},
           {{0, 0.4f, 0.5f}, 0.17f, 0.15f, NECK},
           {{0, 0.45f, 0.6f}, 0.14f, 0.13f, NECK}},
          {0, 0.5f, 0.72f},
          {{-0.18f * b, 0.26f, -0.34f}, {-0.38f * b, 0.24f, -0.38f}, {-0.42f * b, 0.04f, -0.34f}, 0.07f},
          {{-0.2f * b, 0.28f, 0.3f}, {-0.4f * b, 0.25f, 0.32f}, {-0.44f * b, 0.04f, 0.38f}, 0.07f},
          {}};
}

Vector3 Mirrored(Vector3 place) { return {-place.X, place.Y, place.Z}; }

void FindPlaces(Skeleton& skeleton) {
  std::vector<Vector3>& places = skeleton.Places;
  places.resize(size_t(Bone::Count));
  const auto at = [&](Bone bone) -> Vector3& { return places[size_t(bone)]; };
  // The parts of the spine turn where they meet: here each with the one that comes before it.
  const auto startOf = [&](Bone bone) {
    const auto first = std::find_if(skeleton.Spine.begin(), skeleton.Spine.end(),
                                    [&](const Ring& ring) { return ring.Bone == int(bone); });
    return Lerp((first - 1)->Middle, first->Middle, 0.5f);
  };
  at(Bone::TailEnd) = startOf(Bone::Tail);
  at(Bone::Tail) = startOf(Bone::Hips);
  at(Bone::Hips) = skeleton.RingOf(Bone::Hips).Middle;
  at(Bone::Chest) = startOf(Bone::Chest);
  at(Bone::Neck) = startOf(Bone::Neck);
  at(Bone::Head) = skeleton.Spine.back().Middle;
  at(Bone::Jaw) = skeleton.Head + Vector3(0, -0.08f, 0);
  at(Bone::Eyes) = skeleton.Head;
  for (const auto& [limb, leg, foot] : {std::tuple(skeleton.Hind, Bone::HindLegLeft, Bone::HindFootLeft),
                                        {skeleton.Fore, Bone::ForeLegLeft, Bone::ForeFootLeft}}) {
    at(leg) = limb.Root;
    places[size_t(leg) + 1] = Mirrored(limb.Root);
    at(foot) = limb.Joint;
    places[size_t(foot) + 1] = Mirrored(limb.Joint);
  }
  const Ring& chest = skeleton.RingOf(Bone::Chest);
  at(Bone::WingRight) = chest.Middle + Vector3(chest.Width * 0.5f, chest.Height * 0.7f, 0);
  at(Bone::WingLeft) = Mirrored(at(Bone::WingRight));
}

}  // namespace

Skeleton Skeleton::Of(const FigurePlan& plan) {
  constexpr Skeleton (*POSTURES[])(float) = {&Walking, &Standing, &Flying, &Crawling};
  Skeleton skeleton = POSTURES[int(plan.Posture)](plan.Bulk);
  FindPlaces(skeleton);
  return skeleton;
}

const Ring& Skeleton::RingOf(Bone bone) const {
  return *std::find_if(Spine.rbegin(), Spine.rend(),
                       [&](const Ring& ring) { return ring.Bone == int(bone); });
}

Bone Skeleton::ParentOf(Bone bone) { return BONES[int(bone)].Parent; }
const char* Skeleton::NameOf(Bone bone) { return BONES[int(bone)].Name; }

}  // namespace Zal
