#include "map/drone/startled_birds.h"

#include "base/values/units_of_time.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/audio/play_level_music.h"
#include "content/audio/sound_component.h"
#include "engine/math/places.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "map/town/flock.h"

namespace Zal {

using Engine::Quaternion;
using Engine::Vector3;

namespace {

constexpr int BIRDS = 9;
constexpr float SIZE = 0.2f;                           // of one that is seen from afar
constexpr float GROUND = 0.03f;                        // lawns lie a little higher than streets
constexpr float NEAREST = 2.5f, FARTHEST = 11;         // metres from the creature
constexpr float SPEED = 5, CLIMB = 2.6f, SECONDS = 6;  // metres a second

Vector3 Flat(Vector3 way) { return {way.X, 0, way.Z}; }

// Behind the creature, as the drone sees it.
Vector3 PlaceOf(int number) {
  const float aside = 2 * Engine::Spread(number, 0.618034f) - 1, ahead = Engine::Spread(number, 0.754878f);
  return {4.5f * aside, 0, 4 + 5.5f * ahead};
}

// With folded wings, on its feet.
Engine::Ptr<Engine::Mesh> MakeSittingBird() {
  using Engine::Hex;
  const Engine::Skin feathers(Hex(0xF4F7FB), Hex(0xB4C0D0)), wings(Hex(0xA9B7CA), Hex(0x8493AA));
  Engine::MeshBuilder builder;
  builder.AddBall({0, 0.24f, 0}, {0.12f, 0.12f, 0.2f}, feathers, 8);
  builder.AddTube({{{0, 0.24f, 0.08f}, 0.08f, 0.08f}, {{0, 0.42f, 0.16f}, 0.055f, 0.055f}}, feathers, 8);
  builder.AddBall({0, 0.42f, 0.16f}, {0.08f, 0.08f, 0.085f}, feathers, 8);
  builder.AddCone({0, 0.42f, 0.22f}, {0, 0.4f, 0.34f}, 0.03f, Hex(0xF2A33C), 5);
  builder.AddCone({0, 0.24f, -0.12f}, {0, 0.28f, -0.44f}, 0.07f, wings, 5);
  for (const float side : {-1.0f, 1.0f}) {
    builder.AddBall({side * 0.09f, 0.26f, -0.04f}, {0.05f, 0.09f, 0.19f}, wings, 7);
    builder.AddBall({side * 0.065f, 0.44f, 0.2f}, {0.016f, 0.016f, 0.016f}, Hex(0x1C2430), 5);
    builder.AddCone({side * 0.05f, 0, 0.02f}, {side * 0.05f, 0.16f, 0}, 0.014f, Hex(0xE08A5A), 4);
  }
  return builder.Build("SittingBird");
}

}  // namespace

void StartledBirds::OnCreated() {
  _sitting = MakeSittingBird();
  _flying = MakeBird();
  for (int i = 0; i < BIRDS; i++) {
    Engine::SceneObject& bird = Owner().AddChild("Bird");
    bird.Add<Engine::MeshRenderer>();
    bird.LocalPosition = PlaceOf(i);
    _birds.push_back({bird, PlaceOf(i)});
  }
  // They are heard as long as they sit.
  _song = Owner().AddChild("Song");
  _song->SetActive(false);
  auto& song = _song->Add<SoundComponent>();
  song.SoundSfx = MakeMusic("Sfx_Birds_Ambience");
  song.IsMusic = true;
  song.StopFade = 1;
  _song->SetActive(true);
  _listeners.Add(EventDelegate::DinoCreated,
                 [this](const Engine::Ref<Engine::SceneObject>& creature) { _creature = creature; });
  _listeners.Add(EventDelegate::PhaseCompleted, this, &StartledBirds::FlyAway);
}

void StartledBirds::FlyAway() {
  _listeners.Clear();
  _flight = 0;
  _song->SetActive(false);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Birds_Flutter"));
}

void StartledBirds::OnFrame() {
  const float seconds = GetWorld().Clock.Delta();
  if (_flight >= 0) _flight += seconds;
  for (int i = 0; i < BIRDS; i++) {
    if (_flight < 0) {
      Sit(_birds[i], i, seconds);
    } else {
      Flee(_birds[i], i, seconds);
    }
  }
  if (_flight > SECONDS) GetWorld().Destroy(Owner());
}

// Those that the creature comes near, or leaves behind, fly ahead of it in a low curve.
void StartledBirds::Sit(Bird& bird, int number, float seconds) {
  const Vector3 creature = _creature ? Flat(_creature->Position()) : Vector3();
  const float distance = (bird.Place - creature).Length();
  if (distance < NEAREST || distance > FARTHEST) bird.Place = creature + PlaceOf(number);
  Vector3& place = bird.Object->LocalPosition;
  const Vector3 way = bird.Place - Flat(place);
  const float left = way.Length(), height = GROUND + std::min(left * 0.5f, 1.5f);
  const auto time = float(std::fmod(GetWorld().Clock.Time(), Orvex::SECONDS_PER_HOUR)) + float(number) * 1.7f;
  if (left < 0.05f) {  // its head goes down now and then
    place.Y = GROUND;
    bird.Object->LocalRotation =
        Quaternion::FromEuler(35 * std::max(0.0f, std::sin(time * 3)), float(number) * 137, 0);
    return Show(bird, 0);
  }
  place += way * std::min(SPEED * seconds / left, 1.0f);
  place.Y += Engine::Clamp(height - place.Y, -CLIMB * seconds, CLIMB * seconds);
  bird.Object->LocalRotation = Quaternion::LookRotation(way);
  Show(bird, std::sin(time * 22));
}

void StartledBirds::Flee(Bird& bird, int number, float seconds) const {
  const Vector3 from = _creature ? _creature->Position() : Vector3();
  const Vector3 way = Flat(bird.Object->LocalPosition - from).Normalised();
  const float climb = CLIMB * (0.7f + 0.6f * Engine::Spread(number, 0.754878f));
  bird.Object->LocalPosition += (way * SPEED + Vector3(0, climb, 0)) * seconds;
  bird.Object->LocalRotation = Quaternion::LookRotation(way);
  Show(bird, std::sin(_flight * 22 + float(number)));
}

void StartledBirds::Show(Bird& bird, float beat) const {
  const bool isFlying = beat != 0;
  bird.Object->Get<Engine::MeshRenderer>()->Mesh = isFlying ? _flying : _sitting;
  bird.Object->LocalScale = isFlying ? Vector3(1, 0.7f + 0.5f * beat, 1) * SIZE : Vector3(1, 1, 1);
}

}  // namespace Zal
