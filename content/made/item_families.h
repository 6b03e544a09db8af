// The models of goods, a file for each family: money, hunting, gifts, marks, and the portraits of those who guide the
// player. Whoever wants one asks ItemModels::Find.
#pragma once
#include "content/made/item_models.h"
#include "content/made/item_shapes.h"

namespace Zal::ItemModels {

using Model = Engine::Ptr<Engine::Mesh>;

// --- Money
Model Coin(const Engine::Colour& metal = ItemShapes::GOLD, const Engine::Colour& field = ItemShapes::AMBER);
Model Gem(const Engine::Colour& colour = ItemShapes::ROSE);
// As much as the name says: one piece, or a pouch, a sack, a chest or a wagon of them.
Model Amount(const std::string& name, const Engine::Mesh& piece);

// --- For hunting and growing
Model Dart(bool isPrecious);
Model Dna(const Engine::Colour& colour);
Model Flask(const Engine::Colour& liquid);
Model Scent(const Engine::Colour& colour);

// --- Clutches, gifts and care
Model EmptyNest();
Model Clutch(const Engine::Colour& eggs);
Model Gift(const Engine::Colour& paper = Engine::Hex(0xF0503C));
Model Apple();
Model Toy();
Model Brush();

// --- Marks and tokens
Model Ticket(const Engine::Colour& colour);
Model Crown();
Model Cup();
Model StarMark(const Engine::Colour& colour);
// What a boost is about, on a plate: of a stone that strengthens, or of a token that takes the boosts back.
Model Boost(const std::string& name, bool isReset);

// --- Who guides the player
// None for another name.
Model FindGuide(const std::string& name);

}  // namespace Zal::ItemModels
