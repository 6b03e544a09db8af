// Puts parts of a screen in lines, by what they are for. What the automatic layout is made of.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/interface/rect_transform.h"

namespace Engine {

inline constexpr float PART_GAP = 20;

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
