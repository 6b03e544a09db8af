#include "engine/interface/automatic_layout.h"

#include <algorithm>
#include <map>

#include "engine/interface/arrange_part.h"
#include "engine/interface/canvas.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/layout.h"
#include "engine/interface/page_area.h"
#include "engine/interface/part_block.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

Vector2 PageSize(World& world) {
  const Rectangle page = PageArea(world);
  return {page.Width, page.Height};
}

struct Box {
  float Left, Top, Width, Height;
};

// Puts the parts of a screen in its regions. Those in the middle are made smaller until they fit.
class ScreenArrangement {
 public:
  // What lies behind the whole screen has the bars' share, too.
  ScreenArrangement(const std::vector<RectTransform*>& parts, const Box& box, Vector2 screen)
      : _box(box), _isBar(box.Height < 300) {
    std::vector<RectTransform*> byRegion[int(ScreenRegion::Whole)];
    for (RectTransform* part : parts) {
      if (part->Automatic.Host) {
        _onOthers.push_back(part);
        continue;
      }
      const ScreenRegion region = _isBar ? RegionInBar(part->Automatic) : part->Automatic.Region;
      if (region != ScreenRegion::Whole) {
        byRegion[int(region)].push_back(part);
      } else if (MayPlace(*part)) {
        SetAutomaticSize(*part, screen);
        PutAutomatically(*part, {0, 0});
      }
    }
    for (int i = 0; i < int(ScreenRegion::Whole); i++) _blocks[i].Add(byRegion[i]);
  }

  void Arrange() {
    const float top = ArrangeRow(0), bottom = ArrangeRow(2);
    const Box middle{_box.Left + EDGE, _box.Top + top, _box.Width - 2 * EDGE, _box.Height - top - bottom};
    // Those at the sides of a screen stand where thumbs reach them, and stay there when others join them.
    const float height = _isBar ? 0.5f : 1;
    Box sides = middle;
    if (!_isBar && bottom == 0) sides.Height -= TAB_BANNERS;
    Put(ScreenRegion::Left, sides, {0, height}, 1);
    Put(ScreenRegion::Right, sides, {1, height}, 1);
    PartBlock& centre = _blocks[int(ScreenRegion::Centre)];
    float scale = 1;
    centre.Measure(middle.Width);
    if (centre.LetDialogsScroll(middle.Height - 2 * BESIDE_DIALOG)) centre.Measure(middle.Width);
    while (centre.Size().Y * scale > middle.Height && scale > 0.05f)
      centre.Measure(middle.Width / (scale *= 0.85f));
    // Below a title it begins soon.
    Put(ScreenRegion::Centre, middle, {0.5f, top > 0 ? 0.3f : 0.47f}, scale);
    for (RectTransform* part : _onOthers) {
      if (MayPlace(*part)) PutOnHost(*part, {_box.Width, _box.Height});
    }
  }

 private:
  static constexpr float EDGE = 28, SIDE_WIDTH = 180, BESIDE_DIALOG = 90;
  static constexpr float TAB_BANNERS = 48;  // which reach over the edge of the bottom bar

  // What a bar says stands to the left, what it offers to the right.
  static ScreenRegion RegionInBar(const AutomaticPlace& place) {
    if (place.Region == ScreenRegion::Whole) return place.Region;
    return place.Role <= PartRole::Text ? ScreenRegion::Left : ScreenRegion::Right;
  }

  // How much of the room that is left lies before the block, from 0 to 1 along each side.
  void Put(ScreenRegion region, const Box& box, Vector2 alignment, float scale) {
    PartBlock& block = _blocks[int(region)];
    if (region == ScreenRegion::Left || region == ScreenRegion::Right) {
      block.Measure(_isBar ? box.Width / 2 : SIDE_WIDTH);
    }
    const Vector2 left = Vector2{box.Width, box.Height} - block.Size() * scale;
    block.Put(Vector2{box.Left, box.Top} + left * alignment, alignment.X, scale);
  }

  // The upper or the lower three regions. Answers how high they are, with their margins.
  float ArrangeRow(int row) {
    PartBlock* const blocks = &_blocks[row * 3];
    const auto used =
        std::count_if(blocks, blocks + 3, [](const PartBlock& block) { return !block.IsEmpty(); });
    if (used == 0) return 0;
    float height = 0;
    for (int i = 0; i < 3; i++) {
      height = std::max(height, blocks[i].Measure((_box.Width - 2 * EDGE - (used - 1) * PART_GAP) / used).Y);
    }
    const float top = row == 0 ? _box.Top + EDGE : _box.Top + _box.Height - EDGE - height;
    for (int i = 0; i < 3; i++) {
      const Box line{_box.Left + EDGE, top, _box.Width - 2 * EDGE, height};
      Put(static_cast<ScreenRegion>(row * 3 + i), line, {i / 2.0f, row / 2.0f}, 1);
    }
    return height + EDGE + PART_GAP;
  }

  const Box _box;
  const bool _isBar;
  PartBlock _blocks[int(ScreenRegion::Whole)];
  std::vector<RectTransform*> _onOthers;  // badges and captions
};

// Canvases of one plane share its height. A dialog lies over whatever else is there, and has a plane for itself.
struct Plane {
  int32_t LayerId = 0, Order = 0;
  const SceneObject* Dialog = nullptr;
  auto operator<=>(const Plane&) const = default;

  static Plane Of(const SceneObject& object) {
    const Ref<Canvas> canvas = object.Get<Canvas>();
    if (!canvas) return {};
    const auto isPanel = [](const SceneObject* child) { return bool(child->Get<Panel>()); };
    const bool isDialog = std::ranges::any_of(object.Children(), isPanel);
    return {canvas->SortingLayerId(), canvas->SortingOrder, isDialog ? &object : nullptr};
  }
};

// What is arranged together: the parts of canvases that lie in the same plane, and those of one parent.
class Groups {
 public:
  explicit Groups(World& world) : _screen(PageSize(world)) {
    std::vector<SceneObject*> topmost;
    for (RectTransform* rectangle : InterfaceSystem::Of(world).Rectangles.All()) {
      const RectTransform* parent = rectangle->Parent();
      if (!rectangle->Automatic.TakesPart || (parent && parent->Automatic.ArrangesChildren)) continue;
      const Ref<Canvas> canvas = rectangle->Owner().Get<Canvas>();
      if (canvas && canvas->Mode() == RenderMode::World) continue;  // it lies among the things of the world
      topmost.push_back(&rectangle->Owner());
    }
    SortAsInScene(topmost);
    for (SceneObject* object : topmost) Add(*object);
  }

  void Arrange() {
    if (!_loose.empty()) _planes[{}].push_back(_loose);
    for (const auto& [plane, canvases] : _planes) {
      const auto [top, bottom] = BandOf(SortingLayer::Find(plane.LayerId).Name);
      const float height = (bottom - top) * _screen.Y / canvases.size();
      for (size_t i = 0; i < canvases.size(); i++) {
        ScreenArrangement(canvases[i], {0, top * _screen.Y + height * i, _screen.X, height}, _screen)
            .Arrange();
      }
    }
    for (const auto& [parent, parts] : _hosted) {
      PartBlock block;
      block.Add(parts);
      block.Measure(std::max(parent->Width() - 2 * PART_GAP, 300.0f));
      if (!parent->Owner().Get<LayoutController>()) block.Put({PART_GAP, PART_GAP}, 0);
    }
  }

 private:
  // The part of the screen that a layer has for itself, from the top down. The bars take theirs while they
  // are there.
  std::pair<float, float> BandOf(const std::string& layer) const {
    if (layer == "TopBar") return {0, TOP_BAR_SHARE};
    if (layer == "BottomBar") return {1 - BOTTOM_BAR_SHARE, 1};
    return {Has("TopBar") ? TOP_BAR_SHARE : 0, Has("BottomBar") ? 1 - BOTTOM_BAR_SHARE : 1};
  }
  bool Has(std::string_view layer) const {
    const int32_t id = SortingLayer::Find(layer).Id;
    return std::any_of(_planes.begin(), _planes.end(),
                       [id](const auto& plane) { return plane.first.LayerId == id; });
  }

  void Add(SceneObject& object) {
    RectTransform& rectangle = RectOf(object);
    if (rectangle.CoversScreen()) {
      _planes[Plane::Of(object)].push_back(PartsOf(object));
    } else if (RectTransform* parent = rectangle.Parent()) {
      _hosted[parent].push_back(&rectangle);
    } else {
      if (object.Parent() && MayPlace(rectangle)) rectangle.SetLiesOnScreen(true);
      _loose.push_back(&rectangle);
    }
  }

  const Vector2 _screen;
  std::map<Plane, std::vector<std::vector<RectTransform*>>> _planes;
  std::map<RectTransform*, std::vector<RectTransform*>> _hosted;
  std::vector<RectTransform*> _loose;
};

}  // namespace

void ArrangeAutomatically(World& world) { Groups(world).Arrange(); }

void ArrangeTemplate(SceneObject& root) {
  const Vector2 screen = PageSize(root.GetWorld());
  if (root.Get<Canvas>()) {
    ScreenArrangement(PartsOf(root), {0, 0, screen.X, screen.Y}, screen).Arrange();
  } else {
    ArrangePart(RectOf(root), screen.X - 2 * PART_GAP);
  }
}

}  // namespace Engine
