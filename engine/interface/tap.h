// Taps for tests and scripted journeys, down the same path that a finger takes.
//
//   Tap(*popup.OkButton);          // fails, and says why, when the touch doesn't reach it
//   EXPECT_NE(WhatBlocksTap(*popup.OkButton), "");
#pragma once
#include <string>

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Engine {

// Presses and releases at a point of the screen, whatever is there.
void Tap(Vector2 position);
// Taps a component where it is free to touch. Throws InvalidOperation when it can't be used there.
void Tap(const Component& target);
inline void Tap(const Ref<Component>& target) { Tap(*target); }
// Why a tap on the component would do nothing; empty when it works.
std::string WhatBlocksTap(const Component& target);
// Presses at the first point, moves to the second in steps, one frame each, and releases.
void Drag(Vector2 from, Vector2 to, int frames = 5);
void PressBackButton();

}  // namespace Engine
