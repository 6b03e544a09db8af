// The shapes that effects on creatures are made of. Each adds its parts below an object, called One, Two, Three and Four
// for the motions of assets/motions/Effects.txt. Flat ones stand upright and face along Z. One unit is a metre.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/scene_object.h"

namespace Zal {

using EffectShape = void (*)(Engine::SceneObject& all, const Engine::Colour& colour);

namespace EffectShapes {

// --- Flat
void AddSlashes(Engine::SceneObject& all, const Engine::Colour& colour);
void AddBurst(Engine::SceneObject& all, const Engine::Colour& colour);
void AddLargeBurst(Engine::SceneObject& all, const Engine::Colour& colour);
void AddPluses(Engine::SceneObject& all, const Engine::Colour& colour);
void AddHearts(Engine::SceneObject& all, const Engine::Colour& colour);
void AddUpArrows(Engine::SceneObject& all, const Engine::Colour& colour);
void AddDownArrows(Engine::SceneObject& all, const Engine::Colour& colour);
void AddBolt(Engine::SceneObject& all, const Engine::Colour& colour);
void AddExclamation(Engine::SceneObject& all, const Engine::Colour& colour);
void AddTarget(Engine::SceneObject& all, const Engine::Colour& colour);
void AddRays(Engine::SceneObject& all, const Engine::Colour& colour);
void AddCross(Engine::SceneObject& all, const Engine::Colour& colour);

// Before a camera that hangs them in front of itself.
void AddBlotches(Engine::SceneObject& all, const Engine::Colour& colour);

// --- Round about the creature
void AddStars(Engine::SceneObject& all, const Engine::Colour& colour);
void AddDrops(Engine::SceneObject& all, const Engine::Colour& colour);
void AddBubbles(Engine::SceneObject& all, const Engine::Colour& colour);
// Bits of a meal.
void AddCrumbs(Engine::SceneObject& all, const Engine::Colour& colour);
void AddDome(Engine::SceneObject& all, const Engine::Colour& colour);
void AddRing(Engine::SceneObject& all, const Engine::Colour& colour);
void AddRings(Engine::SceneObject& all, const Engine::Colour& colour);
void AddShackles(Engine::SceneObject& all, const Engine::Colour& colour);

}  // namespace EffectShapes
}  // namespace Zal
