#include "map/drone/startled_birds.h"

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

constexpr int BIRDS = 11;
constexpr float SIZE = 0.16f;                          // of one that is seen from afar
constexpr float NEAREST = 4.5f, FARTHEST = 10;         // metres from the creature
constexpr float GROUND = 0.03f;                        // lawns lie a little higher than streets
constexpr float SPEED = 7, CLIMB = 4.5f, SECONDS = 5;  // metres a second

// With folded wings, on its feet.
Engine::Ptr<Engine::Mesh> MakeSittingBird() {
  using Engine::Hex;
  const Engine::Skin feathers(Hex(0xF4F7FB), Hex(0xB4C0D0)), wings(Hex(0xA9B7CA), Hex(0x8493AA));
  Engine::MeshBuilder builder;
  builder.AddBall({0, 0.24f, 0}, {0.12f, 0.12f, 0.2f}, feathers, 8);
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
  const Engine::Ptr<Engine::Mesh> model = MakeSittingBird();
  for (int i = 0; i < BIRDS; i++) {
    Engine::SceneObject& bird = Owner().AddChild("Bird");
    bird.Add<Engine::MeshRenderer>().Mesh = model;
    bird.LocalPosition = Engine::AtAngle(float(i) * Engine::GOLDEN_ANGLE,
                                         NEAREST + (FARTHEST - NEAREST) * Engine::Spread(i, 0.618034f));
    _birds.push_back(bird);
  }
  // They are heard as long as they sit.
  _song = Owner().AddChild("Song");
  _song->SetActive(false);
  auto& song = _song->Add<SoundComponent>();
  song.SoundSfx = MakeMusic("Sfx_Birds_Ambience"), song.IsMusic = true, song.StopFade = 1;
  _song->SetActive(true);
  _listeners.Add(EventDelegate::PhaseCompleted, this, &StartledBirds::FlyAway);
}

void StartledBirds::FlyAway() {
  _listeners.Clear();
  _flight = 0;
  const Engine::Ptr<Engine::Mesh> flying = MakeBird();
  for (const auto& bird : _birds) bird->Get<Engine::MeshRenderer>()->Mesh = flying;
  _song->SetActive(false);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Birds_Flutter"));
}

void StartledBirds::OnFrame() {
  const float seconds = GetWorld().Clock.Delta();
  const auto time = float(std::fmod(GetWorld().Clock.Time(), 3600.0));
  if (_flight >= 0) _flight += seconds;
  for (int i = 0; i < BIRDS; i++) {
    Engine::SceneObject& bird = *_birds[i];
    const float phase = time + float(i) * 1.7f;
    if (_flight < 0) {  // its head goes down now and then
      bird.LocalRotation = Quaternion::FromEuler(35 * std::max(0.0f, std::sin(phase * 3)), float(i) * 137, 0);
      bird.LocalPosition.Y = GROUND;
      continue;
    }
    const Vector3 way = Vector3(bird.LocalPosition.X, 0, bird.LocalPosition.Z).Normalised();
    const float climb = CLIMB * (0.7f + 0.6f * Engine::Spread(i, 0.754878f));
    bird.LocalPosition += (way * SPEED + Vector3(0, climb, 0)) * seconds;
    bird.LocalRotation = Quaternion::LookRotation(way);
    bird.LocalScale = Vector3(1, std::sin(phase * 22), 1) * SIZE;
  }
  if (_flight > SECONDS) GetWorld().Destroy(Owner());
}

}  // namespace Zal
