// How the parts of a screen get their sizes and places, by what they are for. What code has placed stays there.
#pragma once
#include <vector>

#include "engine/interface/rect_transform.h"

namespace Engine {

// Sizes a part for so much room, and arranges everything within it. Answers its size.
Vector2 ArrangePart(RectTransform& part, float width);
// Arranges its parts alone, and answers how much room they take.
Vector2 ArrangeInside(RectTransform& part, float width);

// Whether code has left the rectangle where it was put, or never placed it. Not what ignores the layout.
bool MayPlace(const RectTransform& rectangle);
// Leaves alone a size that code has changed since the part got its place.
void SetAutomaticSize(RectTransform& rectangle, Vector2 size);
// For what may be placed; leaves alone a scale that code has changed. The corner is the upper left one, to the
// right of and below the parent's.
void PutAutomatically(RectTransform& rectangle, Vector2 corner, float scale = 1);

std::vector<RectTransform*> PartsOf(const SceneObject& parent);
// Puts a badge or a caption on the part that it belongs to, once that has its place. The size is the
// parent's.
void PutOnHost(RectTransform& part, Vector2 parentSize);

}  // namespace Engine
