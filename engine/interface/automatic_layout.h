// Arranges screens without authored art, so that they can be seen and used: parts stand in lines, by what
// they are for (part_role.h), and those in the middle are made smaller until they fit. Whatever code moves
// itself is left alone from then on, and so is what it sizes once that has its place. Before, as in
// ArrangeTemplate, a LayoutElement tells the size.
//
// Where the main parts of an important screen stand is said in assets/layouts/, in a file of the screen's
// name:
//
//   top left:   _playerName _level
//   top right:  _coins _gems
//   bottom:     _mapButton _battleButton _storeButton
//   whole:      _background
//
// The regions are the screen's edges and corners, "left", "right" and "centre"; "whole" is for a background,
// and "main" is a large button at the foot. Parts that aren't named stand where their role puts them.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/forward.h"

namespace Engine {

// How much of the screen's height the bars take while they are there.
inline constexpr float TOP_BAR_SHARE = 0.065f, BOTTOM_BAR_SHARE = 0.09f;

// Tells each part of a screen its region.
void FindRegions(SceneObject& screen);
// Gives a new template its first sizes and places.
void ArrangeTemplate(SceneObject& root);
// Places everything active that came from such templates.
void ArrangeAutomatically(World& world);

}  // namespace Engine
