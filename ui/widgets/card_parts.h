// Where the parts of a card stand, for those that are placed by code.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

// For the log; the place is the asset's name.
inline constexpr const char* FAILED_TO_LOAD =
    "Fail to load {0}. The asset is already downloading, or has any other problem to download it.";

// Gives a part its place within its parent: distances from the lower left corner.
void PlacePart(const Engine::Component& part, const Engine::Rectangle& area);
// The same with distances from the upper left corner.
void PlaceFromTop(const Engine::Component& part, float left, float top, Engine::Vector2 size);
// Fills its parent, less what stands above it.
void FillBelow(const Engine::Component& part, float top);
// A text of one line that touches go through.
void StyleLabel(Engine::Text& label, float size, Engine::TextAlignment alignment);
// A surface of this colour, darker at its lower edge.
void MakeSurface(Engine::GradientImage& surface, const Engine::Colour& colour);

}  // namespace Zal
