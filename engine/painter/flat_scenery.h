// What is flat in the world and hangs among its models: sprites, particles, and canvases with their texts.
// It is drawn from the farthest to the nearest, after the models, which hide what lies behind them.
#pragma once
#include <functional>

#include "engine/painter/eye.h"
#include "engine/painter/glyphs.h"
#include "engine/rendering/forward.h"
#include "engine/rendering/sorting_layer.h"

namespace Engine {

class FlatScenery {
 public:
  FlatScenery(World& world, const Eye& eye, Drawing& drawing);

  // Something else that is as near.
  void Add(const Sorted& sorted, float nearness, std::function<void()> draw);
  // Sorting layers and orders count before distances.
  void Draw();

 private:
  struct Thing {
    int32_t Layer, Order;
    float Nearness;
    std::function<void()> Draw;
  };

  void AddSprite(const SpriteRenderer& sprite);
  void AddParticles(const ParticleSystem& effect);
  // A round, soft spot around a point of the world.
  void DrawSpot(Vector3 middle, float radius, const Colour& colour);
  std::optional<Vector3> OnScreen(Vector3 point) const;

  const Eye& _eye;
  Drawing& _drawing;
  Glyphs& _glyphs;
  std::vector<Thing> _things;
};

}  // namespace Engine
