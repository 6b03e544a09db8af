// Where points of the world are seen in a picture.
#pragma once
#include <optional>

#include "engine/painter/drawing.h"
#include "engine/rendering/renderer.h"
#include "engine/scene/world.h"

namespace Engine {

class Eye {
 public:
  // Degrees from the lower to the upper edge, and pixels.
  Eye(Vector3 place, const Quaternion& rotation, float fieldOfView, Vector2 size);
  // The main camera's, or none.
  static std::optional<Eye> OfMainCamera(World& world, const Drawing& drawing);

  // Nothing is seen that is nearer than this.
  float Near = 0.3f;

  // The renderers of a kind that the main camera shows.
  template <class Kind>
  std::vector<Ref<Kind>> Visible() const {
    std::vector<Ref<Kind>> found;
    for (const Ref<Renderer>& renderer : _visible)
      if (const Ref<Kind> one = renderer.As<Kind>()) found.push_back(one);
    return found;
  }

  // To the right, up and away from the eye.
  Vector3 See(Vector3 place) const {
    const Vector3 way = place - _place;
    return {way.Dot(_right), way.Dot(_up), way.Dot(_forward)};
  }
  // In pixels from the upper left corner, with one by the distance, for what lies in front of the eye.
  Vector3 Project(Vector3 seen) const {
    const float nearness = 1 / seen.Z;
    return {_middle.X + seen.X * _zoom * nearness, _middle.Y - seen.Y * _zoom * nearness, nearness};
  }
  // How long something looks that far away.
  float PixelsOf(float length, float distance) const { return length * _zoom / std::max(distance, Near); }
  // Whether a triangle, seen from here, could have a part in the picture.
  bool MaySee(const Vector3& a, const Vector3& b, const Vector3& c) const {
    if (a.Z < Near && b.Z < Near && c.Z < Near) return false;
    const float wide = _middle.X / _zoom, high = _middle.Y / _zoom;
    return !((a.X > a.Z * wide && b.X > b.Z * wide && c.X > c.Z * wide) ||
             (-a.X > a.Z * wide && -b.X > b.Z * wide && -c.X > c.Z * wide) ||
             (a.Y > a.Z * high && b.Y > b.Z * high && c.Y > c.Z * high) ||
             (-a.Y > a.Z * high && -b.Y > b.Z * high && -c.Y > c.Z * high));
  }
  // Whether anything of a ball could be in the picture.
  bool Sees(Vector3 middle, float radius) const;
  // The height in the picture, in pixels from the bottom, at which level ground would end.
  float Horizon() const { return _middle.Y - _zoom * _forward.Y / std::max(_up.Y, 0.01f); }
  // From the eye's own directions to the world's.
  Vector3 ToWorld(Vector3 way) const { return _right * way.X + _up * way.Y + _forward * way.Z; }
  Vector2 Size() const { return _middle * 2; }

  // Something flat in the world as a drawing shows it: a rectangle in an object's own plane.
  struct SeenFrame {
    Engine::Frame Frame;
    float Nearness;
  };
  // None for what isn't in front of the eye.
  std::optional<SeenFrame> FrameOf(const SceneObject& object, const Rectangle& rectangle,
                                   const Drawing& drawing) const;

 private:
  Vector3 _place, _right, _up, _forward;
  // Pixels of a length that is as long as it is far away.
  float _zoom;
  Vector2 _middle;
  std::vector<Ref<Renderer>> _visible;
};

}  // namespace Engine
