// A sorting layer and order for what is below its object, as plain state: nothing is drawn by it.
#pragma once
#include "engine/rendering/sorting_layer.h"
#include "engine/scene/component.h"

namespace Engine {

class SortingGroup final : public Component, public Sorted {
 public:
  void Describe(Fields& fields) override {
    fields("_sortingLayer", _sortingLayer);
    fields("_sortingOrder", SortingOrder);
  }
};

}  // namespace Engine
