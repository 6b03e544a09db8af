// Sizes parts of a screen by what they are for, and puts them in lines. What the automatic layout is made of.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/interface/rect_transform.h"

namespace Engine {

inline constexpr float PART_GAP = 20;

// Sizes a part for so much room, and arranges everything within it. Answers its size.
Vector2 ArrangePart(RectTransform& part, float width);

// Whether code has left the rectangle where it was put, or never placed it.
bool MayPlace(const RectTransform& rectangle);
// Both leave alone what code has changed. The corner is the upper left one, to the right of and below the
// parent's.
void SetAutomaticSize(RectTransform& rectangle, Vector2 size);
void PutAutomatically(RectTransform& rectangle, Vector2 corner, float scale = 1);

std::vector<RectTransform*> PartsOf(const SceneObject& parent);
// Puts a badge or a caption on the part that it belongs to, once that has its place. The size is the
// parent's.
void PutOnHost(RectTransform& part, Vector2 parentSize);

// Parts that stand together, line by line: first measured, then put somewhere.
class PartBlock {
 public:
  // Takes those that are there and that code doesn't place, by what they are for. Those that it places are
  // arranged within themselves.
  void Add(const std::vector<RectTransform*>& parts);
  bool IsEmpty() const { return _parts.empty(); }
  // Takes out the parts that match, as another block.
  template <class Matches>
  PartBlock TakeOut(Matches matches) {
    const auto first = std::stable_partition(_parts.begin(), _parts.end(),
                                             [&](RectTransform* part) { return !matches(part); });
    PartBlock taken;
    taken._parts.assign(first, _parts.end());
    _parts.erase(first, _parts.end());
    return taken;
  }
  const std::vector<RectTransform*>& Parts() const { return _parts; }
  bool Has(PartRole role) const;

  // Gives the bodies of dialogs so much room that each dialog becomes no higher than this. Answers whether
  // any has other room than before: then the block must be measured anew.
  bool LetDialogsScroll(float height);
  // Beside a title there is less room by so much on both sides.
  Vector2 Measure(float width, float gap = PART_GAP, float besideTitle = 0);
  Vector2 Size() const { return _size; }
  // Shorter lines lie to the left (0), in the middle or to the right (1).
  void Put(Vector2 corner, float side = 0.5f, float scale = 1) const;

 private:
  struct InLine {
    RectTransform* Part;
    float Left, Height;
  };
  struct Line {
    std::vector<InLine> Parts;
    float Top = 0, Width = 0, Height = 0;
  };
  void AddLines(const std::vector<RectTransform*>& alike, float width, float gap);
  void Justify(size_t firstLine);

  std::vector<RectTransform*> _parts;
  std::vector<Line> _lines;
  Vector2 _size;
};

}  // namespace Engine
