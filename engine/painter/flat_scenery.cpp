#include "engine/painter/flat_scenery.h"

#include <algorithm>

#include "engine/painter/pixels.h"
#include "engine/painter/symbols.h"
#include "engine/rendering/particle_system.h"
#include "engine/rendering/sprite_renderer.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

// From 0 to 1, the same for a particle each time.
float ChanceOf(uint32_t particle, uint32_t turn) {
  uint32_t hash = (particle * 73856093u ^ turn * 19349663u) * 1274126177u;
  return float((hash ^ hash >> 15) & 0xFFFF) / 0xFFFF;
}

}  // namespace

FlatScenery::FlatScenery(World& world, const Eye& eye, Drawing& drawing)
    : _eye(eye), _drawing(drawing), _glyphs(world.Get<Glyphs>()) {
  for (const auto& sprite : eye.Visible<SpriteRenderer>()) AddSprite(*sprite);
  for (const auto& effect : eye.Visible<ParticleSystem>()) AddParticles(*effect);
}

void FlatScenery::Add(const Sorted& sorted, float nearness, std::function<void()> draw) {
  _things.push_back({sorted.SortingLayerId(), sorted.SortingOrder, nearness, std::move(draw)});
}

void FlatScenery::Draw() {
  std::stable_sort(_things.begin(), _things.end(), [](const Thing& one, const Thing& other) {
    return std::tie(one.Layer, one.Order, one.Nearness) < std::tie(other.Layer, other.Order, other.Nearness);
  });
  for (const Thing& thing : _things) {
    _drawing.Nearness = thing.Nearness;
    thing.Draw();
  }
  _drawing.Nearness = Drawing::NEAREST;
}

std::optional<Vector3> FlatScenery::OnScreen(Vector3 point) const {
  const Vector3 seen = _eye.See(point);
  if (seen.Z < _eye.Near) return std::nullopt;
  const Vector3 pixel = _eye.Project(seen);
  return Vector3(pixel.X / _drawing.PixelsPerUnit(), (_drawing.Size().Y - pixel.Y) / _drawing.PixelsPerUnit(),
                 pixel.Z);
}

void FlatScenery::AddSprite(const SpriteRenderer& renderer) {
  if (!renderer.Sprite) return;
  const Ptr<Sprite> sprite = renderer.Sprite;
  const bool hasPixels = sprite->Texture && !sprite->Texture->Pixels.empty();
  const Vector2 size =
      hasPixels ? Vector2{sprite->Piece.Width, sprite->Piece.Height} / sprite->PixelsPerUnit : Vector2{1, 1};
  const Rectangle place{-sprite->Pivot.X * size.X, -sprite->Pivot.Y * size.Y, size.X, size.Y};
  const auto seen = _eye.FrameOf(renderer.Owner(), place, _drawing);
  if (!seen) return;
  const Colour tint = Times(renderer.Colour, renderer.Tint());
  Add(renderer, seen->Nearness, [this, frame = seen->Frame, sprite, tint, hasPixels] {
    if (hasPixels) return _drawing.Paste(frame, 0, sprite->Texture, sprite->Piece, tint);
    // Without art, the symbol that its name asks for.
    const Symbol symbol = AnySymbolFor(sprite->Name);
    const float height = frame.Size.Y * frame.Scale() * _drawing.PixelsPerUnit();
    const Vector2 middle = frame.Corner + frame.Right * (frame.Size.X / 2) + frame.Up * (frame.Size.Y / 2);
    if (height >= 1)
      _drawing.Stamp(_glyphs.Symbol(symbol.Name, std::min(height, 400.0f)), middle,
                     Times(symbol.Colour, tint));
  });
}

void FlatScenery::AddParticles(const ParticleSystem& effect) {
  if (!effect.IsAlive()) return;
  const auto middle = OnScreen(effect.Owner().Position());
  if (!middle) return;
  Add(effect, middle->Z, [this, &effect] {
    constexpr uint32_t MOST = 80;
    const float time =
        float(effect.GetWorld().Clock.Time()) * effect.SpeedFactor / std::max(effect.Lifetime, 0.01f);
    const Colour colour = Times(effect.Colour, effect.Tint());
    const float size = effect.Owner().Scale().Y;
    for (uint32_t i = 0; i < std::min(uint32_t(effect.ParticleCount()), MOST); i++) {
      // Each is born anew, elsewhere, at the end of its life.
      const float turns = time + ChanceOf(i, 0), age = turns - std::floor(turns);
      const auto life = static_cast<uint32_t>(turns);
      const Vector3 from(ChanceOf(i, life + 1) - 0.5f, ChanceOf(i, life + 2) - 0.5f,
                         ChanceOf(i, life + 3) - 0.5f);
      const Vector3 place =
          (from * (1 + age) + effect.Drift * age) * effect.ShapeScale * (Vector3(1, 1, 1) - effect.Flip * 2);
      Vector3 seen = effect.Owner().ToWorld(place);
      if (effect.Floor) seen.Y = std::max(seen.Y, effect.Floor->Position().Y);
      const float alpha = colour.A * std::min(age * 5, 1 - age);
      DrawSpot(seen, size * 0.06f * (1 + age), colour.WithAlpha(alpha));
    }
  });
}

void FlatScenery::DrawSpot(Vector3 middle, float radius, const Colour& colour) {
  const auto place = OnScreen(middle), rim = OnScreen(middle + _eye.ToWorld({radius, 0, 0}));
  if (!place || !rim) return;
  const float size = rim->X - place->X;
  _drawing.Nearness = place->Z;
  _drawing.Blur(Rectangle{place->X - size / 2, place->Y - size / 2, size, size}, size / 2, size / 2, colour);
}

}  // namespace Engine
