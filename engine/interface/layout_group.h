// Layout groups place the active children of their object: in a row, in a column or in a grid.
#pragma once
#include "engine/interface/layout.h"
#include "engine/interface/text_layout.h"

namespace Engine {

struct Padding {
  int32_t Left = 0, Right = 0, Top = 0, Bottom = 0;
  bool operator==(const Padding&) const = default;
  void Describe(Fields& fields);
  float Along(Axis axis) const { return float(axis == Axis::Horizontal ? Left + Right : Top + Bottom); }
};

class LayoutGroup : public LayoutController, public LayoutSource {
 public:
  void Describe(Fields& fields) override;

  Engine::Padding Padding;
  TextAlignment ChildAlignment = TextAlignment::TopLeft;

 protected:
  // Active children that don't ignore the layout.
  std::vector<RectTransform*> Children() const;
  // Puts a child's edge at a distance from the left or upper edge of the group.
  static void Place(RectTransform& child, Axis axis, float distance);
  // How much of the free space lies before the children: 0, a half or 1.
  float AlignmentAlong(Axis axis) const;
};

// A row or a column.
class LinearLayoutGroup : public LayoutGroup {
 public:
  void Describe(Fields& fields) override;
  void Arrange(Axis axis) override;
  LayoutSizes SizesAlong(Axis axis) const override;
  // The axis along which the children follow one another.
  virtual Axis Direction() const = 0;

  float Spacing = 0;
  // Whether children get the sizes that they prefer; otherwise they keep theirs, unless a layout element on
  // them says how big they are.
  bool ControlsChildWidth = false, ControlsChildHeight = false;
  // Whether they share the space that is left.
  bool ExpandsChildWidth = false, ExpandsChildHeight = false;

 private:
  bool Controls(Axis axis) const {
    return axis == Axis::Horizontal ? ControlsChildWidth : ControlsChildHeight;
  }
  bool Expands(Axis axis) const { return axis == Axis::Horizontal ? ExpandsChildWidth : ExpandsChildHeight; }
  LayoutSizes SizesOf(const RectTransform& child, Axis axis) const;
};

class HorizontalLayoutGroup final : public LinearLayoutGroup {
 public:
  Axis Direction() const override { return Axis::Horizontal; }
};
class VerticalLayoutGroup final : public LinearLayoutGroup {
 public:
  Axis Direction() const override { return Axis::Vertical; }
};

enum class GridConstraint { Flexible, FixedColumnCount, FixedRowCount };

// Rows of cells of one size.
class GridLayoutGroup final : public LayoutGroup {
 public:
  // So many cells side by side.
  static GridLayoutGroup& AddTo(SceneObject& object, Vector2 cellSize, Vector2 spacing, int32_t columns,
                                TextAlignment alignment = TextAlignment::TopLeft);

  void Describe(Fields& fields) override;
  void Arrange(Axis axis) override;
  LayoutSizes SizesAlong(Axis axis) const override;

  Vector2 CellSize{100, 100};
  Vector2 Spacing;
  GridConstraint Constraint = GridConstraint::Flexible;
  int32_t ConstraintCount = 2;

 private:
  int32_t ColumnsFor(int32_t children, float width) const;
};

}  // namespace Engine
