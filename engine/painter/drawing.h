// What a picture shows, as plain shapes in their order. It is made on the main thread and refers to nothing
// that may change; all cores then draw it at once, a few rows each.
//
// Places are points of the screen, as the interface counts them; sizes follow from the picture's width.
#pragma once
#include <atomic>
#include <cstdint>
#include <limits>
#include <variant>
#include <vector>

#include "engine/core/ptr.h"
#include "engine/math/vector.h"
#include "engine/rendering/texture.h"

namespace Engine {

class Picture;

// A rectangle on the screen, turned and scaled as it may be: one corner and the way along two sides.
struct Frame {
  Vector2 Corner;  // lower left
  Vector2 Right, Up;
  Vector2 Size;  // in its own units

  Frame() = default;
  Frame(Vector2 corner, Vector2 right, Vector2 up, Vector2 size)
      : Corner(corner), Right(right), Up(up), Size(size) {}
  Frame(const Rectangle& upright)
      : Corner{upright.X, upright.Y}, Right{1, 0}, Up{0, 1}, Size{upright.Width, upright.Height} {}

  // As fractions from the lower left corner.
  Frame Part(float left, float bottom, float right, float top) const;
  // Bigger by a margin on each side; moved up by a distance.
  Frame Grown(float margin) const;
  Frame Moved(float up) const { return {Corner + Up * up, Right, Up, Size}; }
  float Scale() const { return Up.Length(); }
};

// From an upper edge to a lower one.
struct Fade {
  Colour Top, Bottom;
  Fade(const Colour& both) : Top(both), Bottom(both) {}
  Fade(const Colour& top, const Colour& bottom) : Top(top), Bottom(bottom) {}
};

// How much of each pixel a character covers.
struct Stencil {
  int Left = 0, Top = 0, Width = 0, Height = 0;  // from the place where it is set
  std::vector<uint8_t> Coverage;
};

// A corner of a surface in depth: where it is seen, in pixels from the upper left corner, one by its
// distance, and its colour there.
struct SeenCorner {
  float X, Y, Nearness;
  Colour Shade;
};

class Drawing {
 public:
  // For pictures of this size, which show so many units of the screen side by side.
  Drawing(int width, int height, float units);

  // Nothing is drawn outside.
  Rectangle Clip{-1e6f, -1e6f, 2e6f, 2e6f};
  // One by its distance, for what hangs in the scenery and may be hidden by it. Frames may be skewed then.
  static constexpr float NEAREST = std::numeric_limits<float>::infinity();
  float Nearness = NEAREST;
  float PixelsPerUnit() const { return _scale; }
  Vector2 Size() const { return {float(_width), float(_height)}; }  // in pixels

  void Fill(const Frame& frame, float radius, const Fade& fade);
  void Outline(const Frame& frame, float radius, float thickness, const Colour& colour);
  // Fades out on both sides of the frame's edge. What lies deep inside is left out: shadows lie under
  // something.
  void Blur(const Frame& frame, float radius, float softness, const Colour& colour);
  // The stencil has the picture's pixels, and stays until the drawing is drawn.
  void Stamp(const Stencil& stencil, Vector2 place, const Colour& colour);
  // A piece of a texture, in pixels from its lower left corner.
  void Paste(const Frame& frame, float radius, Ptr<Texture> texture, Rectangle piece, const Colour& tint);
  // Triangles, three corners each, of which the nearest are seen.
  void Add(std::vector<SeenCorner> triangles);

  size_t Steps() const { return _steps.size(); }

  void DrawOn(Picture& picture) const;
  // On the present thread alone, which may be any.
  void DrawAloneOn(Picture& picture) const;

  struct PixelArea {
    int Left, Top, Right, Bottom;
  };
  struct Shape {
    PixelArea Area;
    Vector2 Centre, Across, Along;  // tell how far a pixel lies along its own axes; Y points down
    Vector2 Half;
    float Radius, Thickness, Softness;
    Fade Colours;
    Ptr<Engine::Texture> Texture;
    Rectangle Piece;
    float Nearness = NEAREST;
  };
  struct Stamped {
    PixelArea Area;
    const Engine::Stencil* Stencil;
    int Left, Top;
    Engine::Colour Colour;
    float Nearness;
  };
  // Rows that are drawn together.
  static constexpr int BAND = 48;
  struct Scenery {
    PixelArea Area;
    std::vector<SeenCorner> Corners;
    std::vector<std::vector<uint32_t>> Bands;  // the first corners of the triangles that each of them shows
  };

 private:
  Shape* AddShape(const Frame& frame, float radius, float reach, const Fade& fade);
  PixelArea ClipArea() const;
  // Draws one band after the other, beginning with the next that nobody has taken.
  void DrawBands(Picture& picture, std::atomic<int>& next) const;

  const int _width, _height;
  const float _scale;
  std::vector<std::variant<Shape, Stamped, Scenery>> _steps;
};

}  // namespace Engine
