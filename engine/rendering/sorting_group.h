// Sorts all that is drawn below its object as one.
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
