// What a picture shows, as plain shapes in their order. It is made on the main thread and refers to nothing
// that changes while it is drawn; all cores then draw it at once, tile by tile.
//
// Places are points of the screen, as the interface counts them; sizes follow from the picture's width.
#pragma once
#include <algorithm>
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
  bool operator==(const Fade&) const = default;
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
  bool operator==(const SeenCorner&) const = default;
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
  // Fades out on both sides of the frame's edge. What lies deep inside may be left out: shadows lie under
  // something.
  void Blur(const Frame& frame, float radius, float softness, const Colour& colour);
  // The stencil has the picture's pixels, and stays until the drawing is drawn.
  void Stamp(const Stencil& stencil, Vector2 place, const Colour& colour);
  // A piece of a texture, in pixels from its lower left corner.
  void Paste(const Frame& frame, float radius, Ptr<Texture> texture, Rectangle piece, const Colour& tint);
  // Triangles, three corners each, of which the nearest are seen. Smooth edges cost several times as much.
  enum class Edges { Plain, Smooth };
  void Add(std::vector<SeenCorner> triangles, Edges edges = Edges::Plain);

  // Adds what another drawing of this size shows, over the rest.
  void Add(Drawing other);
  // Whether one of its shapes hides all that lies below it.
  bool HidesAll() const;

  size_t Steps() const { return _steps.size(); }

  void DrawOn(Picture& picture) const;
  // On a picture that shows another drawing, of which the tiles that look the same stay. Answers whether any changed.
  bool DrawOver(const Drawing& shown, Picture& picture) const;
  // On the present thread alone, which may be any.
  void DrawAloneOn(Picture& picture) const;

  struct PixelArea {
    int Left, Top, Right, Bottom;
    bool operator==(const PixelArea&) const = default;
    PixelArea CommonWith(const PixelArea& other) const {
      return {std::max(Left, other.Left), std::max(Top, other.Top), std::min(Right, other.Right),
              std::min(Bottom, other.Bottom)};
    }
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
    uint32_t TextureVersion = 0;
    bool operator==(const Shape&) const = default;
  };
  struct Stamped {
    PixelArea Area;
    const Engine::Stencil* Stencil;
    int Left, Top;
    Engine::Colour Colour;
    float Nearness;
    bool operator==(const Stamped&) const = default;
  };
  // Pictures are drawn in tiles: so many pixels high, and so many side by side.
  static constexpr int TILE_HEIGHT = 48, COLUMNS = 2;
  struct Scenery {
    PixelArea Area;
    std::vector<SeenCorner> Corners;
    std::vector<std::vector<uint32_t>> Tiles;  // the first corners of the triangles that each of them shows
    Drawing::Edges Edges;
    bool operator==(const Scenery&) const = default;
  };

 private:
  Shape* AddShape(const Frame& frame, float radius, float reach, const Fade& fade);
  PixelArea ClipArea() const;
  using Step = std::variant<Shape, Stamped, Scenery>;
  struct Tile {
    size_t Number;
    PixelArea Area;
    std::vector<const Step*> Steps;  // what it shows, in their order
    // So many of the first steps can't be seen between two columns, since a later one hides them.
    size_t HiddenSteps = 0;
    int HiddenFrom = 0, HiddenTo = 0;

    void FindHidden();
    bool LooksLike(const Tile& other) const;
  };
  int TileWidth() const { return (_width + COLUMNS - 1) / COLUMNS; }
  size_t TileCount() const { return size_t((_height + TILE_HEIGHT - 1) / TILE_HEIGHT) * COLUMNS; }
  // Calls the function with the number of each tile that has a part in an area.
  template <class Visit>
  void ForEachTile(const PixelArea& area, Visit visit) const;
  std::vector<Tile> Tiles() const;
  void DrawTogether(const std::vector<Tile>& tiles, Picture& picture) const;
  // Draws one after the other, beginning with the next that nobody has taken.
  void DrawTiles(const std::vector<Tile>& tiles, Picture& picture, std::atomic<size_t>& next) const;

  const int _width, _height;
  const float _scale;
  std::vector<Step> _steps;
};

template <class Visit>
void Drawing::ForEachTile(const PixelArea& area, Visit visit) const {
  for (int row = area.Top / TILE_HEIGHT; row * TILE_HEIGHT < area.Bottom; row++) {
    for (int column = area.Left / TileWidth(); column * TileWidth() < area.Right; column++)
      visit(size_t(row * COLUMNS + column));
  }
}

}  // namespace Engine
