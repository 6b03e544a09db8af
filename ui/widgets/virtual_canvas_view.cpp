#include "ui/widgets/virtual_canvas_view.h"

#include "core/logging/log_wrapper.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"

namespace Zal {

using Engine::SceneObject;

namespace {

constexpr float GAP = 20;

// A column or a grid that is as high as its content.
template <class Group>
Group& AddGroup(SceneObject& object) {
  object.Add<Engine::SizeFitter>();
  Group& group = object.Add<Group>();
  group.ChildAlignment = Engine::TextAlignment::Top;
  return group;
}

}  // namespace

void VirtualElementView::SetChildElement(SceneObject& child) {
  child.SetParent(&Owner(), Engine::KeepPlace::Local);
  Engine::RectOf(child).Stretch();
}

// --- The template

void VirtualCanvasView::Root::Describe(Engine::Fields& fields) {
  fields("Title", Title);
  fields("Place", Place);
}

void VirtualCanvasView::Describe(Engine::Fields& fields) {
  fields("_roots", _roots);
  fields("_cellTemplate", _cellTemplate, Engine::LeftEmpty{});
  fields("_elementSize", _elementSize);
  ScrollView::Describe(fields);
}

void VirtualCanvasView::MakeRoots(int32_t count) {
  auto& column = AddGroup<Engine::VerticalLayoutGroup>(Content->Owner());
  column.Spacing = GAP;
  column.ControlsChildHeight = true;
  column.ControlsChildWidth = column.ExpandsChildWidth = true;
  for (int32_t i = 0; i < count; i++) {
    Root& root = _roots.emplace_back();
    root.Title = Content->Owner().AddChild("SectionTitle").Add<Engine::Text>();
    root.Place = Content->Owner().AddChild("SectionRoot");
    Engine::RectOf(*root.Place);
    AddGroup<Engine::GridLayoutGroup>(*root.Place).Spacing = {GAP, GAP};
  }
}

void VirtualCanvasView::OnCreated() {
  // The groups place what is in the list.
  Content->Automatic.ArrangesChildren = false;
  Content->SetAnchors({0, 1}, {1, 1});
  Content->SetPivot({0.5f, 1});
  Content->SetSizeDelta({0, 0});
  Content->SetAnchoredPosition({0, 0});
  _cells = std::make_unique<Orvex::GenericPool<Engine::Ref<SceneObject>>>(
      [this] { return Engine::Ref<SceneObject>(Engine::Instantiate(*_cellTemplate, &Owner())); },
      [](const auto& cell) { cell->SetActive(true); }, [](const auto& cell) { cell->SetActive(false); });
  for (int32_t i = 0; i < RootCount(); i++) {
    SetTitle(i, "");
    _elements.emplace_back();
    _elementPools.emplace_back(
        [this, i] { return CreateElement(i); },
        [](const Element& element) {
          element->Owner().SetActive(true);
          element->Owner().SetSiblingIndex(element->Owner().Parent()->ChildCount() - 1);
        },
        [](const Element& element) { element->Owner().SetActive(false); });
  }
  if (_cellTemplate) _elementSize = Engine::RectOf(*_cellTemplate).Size();
  SetElementSize(_elementSize);
}

// --- Sections

void VirtualCanvasView::SetTitle(int32_t rootIndex, const std::string& title) {
  Engine::Text& text = *_roots.at(rootIndex).Title;
  text.SetText(title);
  text.Owner().SetActive(!title.empty());
}

void VirtualCanvasView::SetElementSize(Engine::Vector2 size) {
  _elementSize = size;
  for (const Root& root : _roots) root.Place->Get<Engine::GridLayoutGroup>()->CellSize = size;
}

VirtualCanvasView::Element VirtualCanvasView::CreateElement(int32_t rootIndex) {
  SceneObject& object = _roots[rootIndex].Place->AddChild("Element");
  Engine::RectOf(object);
  auto& element = object.Add<VirtualElementView>();
  element.RootIndex = rootIndex;
  return element;
}

void VirtualCanvasView::SetCount(int32_t rootIndex, int32_t count) {
  if (rootIndex < 0 || rootIndex >= RootCount()) {
    return LogWrapper::LogErrorFormat(
        "VirtualCanvasPresentationModel.SetCount called with invalid root index: {0}", rootIndex);
  }
  std::vector<Element>& elements = _elements[rootIndex];
  const auto wanted = static_cast<size_t>(std::max(count, 0));
  if (elements.size() == wanted) return;
  while (elements.size() < wanted) elements.push_back(_elementPools[rootIndex].Get());
  while (elements.size() > wanted) {
    const Element removed = elements.back();
    elements.pop_back();
    IndexRemoved.Raise(rootIndex, static_cast<int32_t>(elements.size()), *removed);
    ShowElement(*removed, false);
    _elementPools[rootIndex].Pool(removed);
  }
  RebuildLayout();
}

void VirtualCanvasView::Clear() {
  for (int32_t i = 0; i < RootCount(); i++) SetCount(i, 0);
}

void VirtualCanvasView::RebuildLayout() { Engine::Layout::Rebuild(*Content); }

// --- What is in view

void VirtualCanvasView::OnLateFrame() {
  ScrollView::OnLateFrame();
  UpdateVisibility(false);
}

void VirtualCanvasView::UpdateVisibility(bool forceUpdate) {
  if (forceUpdate) RebuildLayout();
  const Engine::Rectangle view = Viewport().WorldRectangle();
  for (int32_t root = 0; root < RootCount(); root++) {
    // Listeners may change the sections.
    for (size_t i = 0; i < _elements[root].size(); i++) {
      VirtualElementView& element = *_elements[root][i];
      const bool isVisible = view.Overlaps(Engine::RectOf(element).WorldRectangle());
      if (!forceUpdate && isVisible == element.IsVisible) continue;
      if (isVisible) ShowElement(element, true);
      element.IsVisible = isVisible;
      IndexVisibilityChanged.Raise(root, static_cast<int32_t>(i), element);
      if (!isVisible) ShowElement(element, false);
    }
  }
}

// Gives it a cell, or takes it back for the next one.
void VirtualCanvasView::ShowElement(VirtualElementView& element, bool isVisible) {
  element.IsVisible = isVisible;
  if (!_cellTemplate || isVisible == bool(element._cell)) return;
  if (isVisible) {
    element._cell = _cells->Get();
    element.SetChildElement(*element._cell);
  } else {
    _cells->Pool(std::exchange(element._cell, nullptr));
  }
}

}  // namespace Zal
