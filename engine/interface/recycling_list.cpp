#include "engine/interface/recycling_list.h"

#include <algorithm>
#include <cmath>

#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Engine {

RecyclingList::RecyclingList() { ScrollsHorizontally = false; }

void RecyclingList::Describe(Fields& fields) {
  fields("_cellTemplate", CellTemplate, LeftEmpty{});
  fields("_minPoolSize", MinimumPoolSize);
  fields("_spacing", Spacing);
  ScrollView::Describe(fields);
}

void RecyclingList::Initialise(RecyclingListSource& source, const std::function<void()>& created) {
  _source = &source;
  auto* component = dynamic_cast<Component*>(&source);
  _sourceIsComponent = component != nullptr;
  _sourceLives = component;
  ReloadData();
  if (created) created();
}

void RecyclingList::Reload(float scrolled) {
  if (!_source || (_sourceIsComponent && !_sourceLives)) return;
  if (!Content || !CellTemplate) {
    LogError("Engine.Interface", Path() + " has no content or no cell template.");
    return;
  }
  Resize(_source->GetItemCount(), scrolled);
  for (Cell& cell : _cells) cell.Index = -1;
  FillCellsInView();
}

std::vector<SceneObject*> RecyclingList::Cells() const {
  std::vector<SceneObject*> cells;
  for (const Cell& cell : _cells) {
    if (cell.Object && cell.Index >= 0) cells.push_back(cell.Object.Get());
  }
  return cells;
}

float RecyclingList::CellHeight() const { return std::max(RectOf(*CellTemplate).Height(), 1.0f) + Spacing; }

// Makes the content as high as all items.
void RecyclingList::Resize(int32_t count, float scrolled) {
  _count = std::max(count, 0);
  RectTransform& content = *Content;
  content.Automatic.ArrangesChildren = false;
  content.SetAnchors({0, 1}, {1, 1});
  content.SetPivot({0.5f, 1});
  const float height = CellHeight() * float(_count);
  content.SetSizeDelta({0, height});
  content.SetAnchoredPosition({0, Clamp(scrolled, 0, std::max(height - Viewport().Height(), 0.0f))});
  const auto inView = static_cast<int32_t>(std::ceil(Viewport().Height() / CellHeight())) + 2;
  MakeCells(std::min(std::max(inView, MinimumPoolSize), _count));
}

void RecyclingList::MakeCells(int32_t count) {
  std::erase_if(_cells, [](const Cell& cell) { return !cell.Object || cell.Object->IsDestroyed(); });
  while (_cells.size() < size_t(count)) {
    SceneObject& made = Instantiate(*CellTemplate, &Content->Owner());
    RectTransform& rectangle = RectOf(made);
    const float height = rectangle.Height();
    rectangle.SetAnchors({0, 1}, {1, 1});
    rectangle.SetPivot({0.5f, 1});
    rectangle.SetSizeDelta({0, height});
    _cells.push_back({made, -1});
  }
  while (_cells.size() > size_t(count)) {
    _cells.back().Object->SetActive(false);
    GetWorld().Destroy(*_cells.back().Object);
    _cells.pop_back();
  }
}

void RecyclingList::FillCellsInView() {
  if (_cells.empty()) return;
  const auto cells = static_cast<int32_t>(_cells.size());
  const float scrolled = Content->AnchoredPosition().Y;
  const auto first =
      static_cast<int32_t>(Clamp(std::floor(scrolled / CellHeight()), 0, float(_count - cells)));
  // Each index has its fixed cell, so that cells which stay in view aren't filled again. The source may
  // reload the list while it fills a cell.
  for (int32_t index = first; index < first + cells && _cells.size() == size_t(cells); index++) {
    Show(_cells[index % cells], index);
  }
}

void RecyclingList::Show(Cell& cell, int32_t index) {
  if (cell.Index == index || !cell.Object) return;
  cell.Index = index;
  RectOf(*cell.Object).SetAnchoredPosition({0, -CellHeight() * float(index)});
  _source->SetCell(*cell.Object, index);
}

void RecyclingList::OnLateFrame() {
  ScrollView::OnLateFrame();
  if (_source && Content && CellTemplate && (!_sourceIsComponent || _sourceLives)) FillCellsInView();
}

}  // namespace Engine
