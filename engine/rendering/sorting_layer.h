// Sorting layers: the named planes in which the interface and sprites are drawn, one over the other. Within a
// layer, higher orders are drawn over lower ones.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

struct SortingLayer {
  int32_t Id = 0;
  std::string Name;

  // All layers, the lowest first. The first one is the default.
  static const std::vector<SortingLayer>& All();
  // The first layer of this name or id; the default one when there is none.
  static const SortingLayer& Find(std::string_view name);
  static const SortingLayer& Find(int32_t id);
};

// What canvases, renderers and sorting groups have in common.
class Sorted {
 public:
  int32_t SortingLayerId() const { return _sortingLayer; }
  const std::string& SortingLayerName() const { return SortingLayer::Find(_sortingLayer).Name; }
  void SetSortingLayer(const SortingLayer& layer) { _sortingLayer = layer.Id; }
  void SetSortingLayer(std::string_view name) { SetSortingLayer(SortingLayer::Find(name)); }
  int32_t SortingOrder = 0;

 protected:
  ~Sorted() = default;
  int32_t _sortingLayer = 0;
};

}  // namespace Engine
