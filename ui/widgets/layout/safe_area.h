// Keep what they sit on clear of the screen's cutouts and rounded corners.
#pragma once
#include "engine/interface/rect_transform.h"

namespace Zal {

// Fills the part of its parent that nothing covers, when the parent covers the screen.
class SafeAreaApplierForAnchor : public Engine::Component {
 public:
  void UpdateAnchor();

 private:
  void OnFirstFrame() override { UpdateAnchor(); }
};

// Moves away from an edge.
class SafeAreaApplierForOffset : public Engine::Component {
 public:
  enum class Anchor { Top, Right, Bottom, Left };
  void Describe(Engine::Fields& fields) override { fields("_anchor", Edge); }
  Anchor Edge = Anchor::Top;
  void UpdatePosition();

 private:
  void OnCreated() override { UpdatePosition(); }
};

// Shrinks on one side, by what the opposite edge of the screen loses: for what is to end up in the middle.
class SafeAreaApplierForRectSize : public Engine::Component {
 public:
  enum class ResizingSide { Top, Right, Bottom, Left };
  void Describe(Engine::Fields& fields) override { fields("ResizeSide", ResizeSide); }
  ResizingSide ResizeSide = ResizingSide::Bottom;
  void UpdateSize();

 private:
  void OnFirstFrame() override { UpdateSize(); }
};

}  // namespace Zal
