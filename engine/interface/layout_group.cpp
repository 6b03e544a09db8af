#include "engine/interface/layout_group.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/layout_element.h"

namespace Engine {

void Padding::Describe(Fields& fields) {
  fields("_left", Left);
  fields("_right", Right);
  fields("_top", Top);
  fields("_bottom", Bottom);
}

void LayoutGroup::Describe(Fields& fields) {
  fields("_padding", Padding);
  fields("_childAlignment", ChildAlignment);
}

std::vector<RectTransform*> LayoutGroup::Children() const {
  std::vector<RectTransform*> children;
  for (SceneObject* child : Owner().Children()) {
    if (!child->IsActiveSelf() || child->IsDestroyed()) continue;
    const Ref<LayoutElement> element = child->Get<LayoutElement>();
    if (!element || !element->IsEnabled() || !element->IgnoresLayout) children.push_back(&RectOf(*child));
  }
  return children;
}

void LayoutGroup::Place(RectTransform& child, Axis axis, float distance) {
  const Vector2 size = child.Size(), pivot = child.Pivot();
  Vector2 min = child.AnchorMin(), max = child.AnchorMax(), position = child.AnchoredPosition();
  if (axis == Axis::Horizontal) {
    min.X = max.X = 0;
    position.X = distance + size.X * pivot.X;
  } else {
    min.Y = max.Y = 1;
    position.Y = -distance - size.Y * (1 - pivot.Y);
  }
  if (min != child.AnchorMin() || max != child.AnchorMax()) {
    child.SetAnchors(min, max);
    child.SetSizeAlong(axis, Along(size, axis));
  }
  child.SetAnchoredPosition(position);
}

float LayoutGroup::AlignmentAlong(Axis axis) const {
  const int alignment = static_cast<int>(ChildAlignment);
  return (axis == Axis::Horizontal ? alignment % 3 : alignment / 3) / 2.0f;
}

// --- Rows and columns

void LinearLayoutGroup::Describe(Fields& fields) {
  fields("_spacing", Spacing);
  fields("_childControlWidth", ControlsChildWidth);
  fields("_childControlHeight", ControlsChildHeight);
  fields("_childForceExpandWidth", ExpandsChildWidth);
  fields("_childForceExpandHeight", ExpandsChildHeight);
  LayoutGroup::Describe(fields);
}

LayoutSizes LinearLayoutGroup::SizesOf(const RectTransform& child, Axis axis) const {
  LayoutSizes sizes = Layout::SizesOf(child, axis);
  if (!Controls(axis)) {
    const Ref<LayoutElement> element = child.Owner().Get<LayoutElement>();
    const bool isSized = element && element->IsEnabled() && element->SizesAlong(axis).Preferred >= 0;
    if (!isSized) sizes = {Along(child.Size(), axis), Along(child.Size(), axis), 0};
  }
  if (Expands(axis)) sizes.Flexible = std::max(sizes.Flexible, 1.0f);
  return sizes;
}

LayoutSizes LinearLayoutGroup::SizesAlong(Axis axis) const {
  LayoutSizes total{0, 0, 0};
  const std::vector<RectTransform*> children = Children();
  for (const RectTransform* child : children) {
    const LayoutSizes sizes = SizesOf(*child, axis);
    if (axis == Direction()) {
      total = {total.Min + sizes.Min, total.Preferred + sizes.Preferred, total.Flexible + sizes.Flexible};
    } else {
      total = {std::max(total.Min, sizes.Min), std::max(total.Preferred, sizes.Preferred),
               std::max(total.Flexible, sizes.Flexible)};
    }
  }
  float fixed = Padding.Along(axis);
  if (axis == Direction() && !children.empty()) fixed += Spacing * float(children.size() - 1);
  return {total.Min + fixed, total.Preferred + fixed, total.Flexible};
}

void LinearLayoutGroup::Arrange(Axis axis) {
  const std::vector<RectTransform*> children = Children();
  const float start = float(axis == Axis::Horizontal ? Padding.Left : Padding.Top);
  const float room = Along(RectOf(*this).Size(), axis) - Padding.Along(axis);
  const LayoutSizes total = SizesAlong(axis);
  const bool isAlong = axis == Direction();
  const float left = room + Padding.Along(axis) - total.Preferred;
  // Children that share free space leave none to align them in.
  float next = start + (isAlong && total.Flexible <= 0 ? left * AlignmentAlong(axis) : 0);
  for (RectTransform* child : children) {
    const LayoutSizes sizes = SizesOf(*child, axis);
    float size = sizes.Preferred;
    if (!isAlong) {
      size = sizes.Flexible > 0 ? room : std::min(size, std::max(room, sizes.Min));
      next = start + (room - size) * AlignmentAlong(axis);
    } else if (left > 0 && total.Flexible > 0) {
      size += left * sizes.Flexible / total.Flexible;
    } else if (left < 0 && total.Preferred > total.Min) {
      size -= std::min(-left / (total.Preferred - total.Min), 1.0f) * (sizes.Preferred - sizes.Min);
    }
    if (size != Along(child->Size(), axis)) child->SetSizeAlong(axis, size);
    Place(*child, axis, next);
    if (isAlong) next += size + Spacing;
  }
}

// --- Grids

void GridLayoutGroup::Describe(Fields& fields) {
  fields("_cellSize", CellSize);
  fields("_spacing", Spacing);
  fields("_constraint", Constraint);
  fields("_constraintCount", ConstraintCount);
  LayoutGroup::Describe(fields);
}

GridLayoutGroup& GridLayoutGroup::AddTo(SceneObject& object, Vector2 cellSize, Vector2 spacing,
                                        int32_t columns, TextAlignment alignment) {
  auto& grid = object.Add<GridLayoutGroup>();
  grid.CellSize = cellSize;
  grid.Spacing = spacing;
  grid.Constraint = GridConstraint::FixedColumnCount;
  grid.ConstraintCount = columns;
  grid.ChildAlignment = alignment;
  return grid;
}

int32_t GridLayoutGroup::ColumnsFor(int32_t children, float width) const {
  const int32_t count = std::max(ConstraintCount, 1);
  if (Constraint == GridConstraint::FixedColumnCount) return count;
  if (Constraint == GridConstraint::FixedRowCount) return std::max((children + count - 1) / count, 1);
  const float step = CellSize.X + Spacing.X;
  if (step <= 0) return std::max(children, 1);
  const float fitting = (width - Padding.Along(Axis::Horizontal) + Spacing.X + 0.001f) / step;
  return static_cast<int32_t>(Clamp(std::floor(fitting), 1, 10000));
}

LayoutSizes GridLayoutGroup::SizesAlong(Axis axis) const {
  const auto children = static_cast<int32_t>(Children().size());
  const int32_t columns = ColumnsFor(children, RectOf(*this).Width());
  int32_t cells = axis == Axis::Horizontal ? std::min(columns, children) : (children + columns - 1) / columns;
  const float size = cells * Along(CellSize, axis) + std::max(cells - 1, 0) * Along(Spacing, axis);
  return {size + Padding.Along(axis), size + Padding.Along(axis), -1};
}

void GridLayoutGroup::Arrange(Axis axis) {
  const std::vector<RectTransform*> children = Children();
  const RectTransform& own = RectOf(*this);
  const int32_t columns = ColumnsFor(static_cast<int32_t>(children.size()), own.Width());
  const float left = Along(own.Size(), axis) - SizesAlong(axis).Preferred;
  const float start =
      float(axis == Axis::Horizontal ? Padding.Left : Padding.Top) + left * AlignmentAlong(axis);
  for (size_t i = 0; i < children.size(); i++) {
    const size_t cell = axis == Axis::Horizontal ? i % columns : i / columns;
    children[i]->SetSizeAlong(axis, Along(CellSize, axis));
    Place(*children[i], axis, start + cell * (Along(CellSize, axis) + Along(Spacing, axis)));
  }
}

}  // namespace Engine
