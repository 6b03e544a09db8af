#pragma once

namespace Engine {

enum class Axis { Horizontal, Vertical };

class Button;
class Canvas;
class CanvasGroup;
class Dropdown;
class Graphic;
class Image;
class InputField;
class LayoutElement;
class LayoutGroup;
class PointerTrigger;
class RawImage;
class RecyclingList;
class RectTransform;
class ScrollView;
class Selectable;
class SizeFitter;
class Slider;
class Text;
class Toggle;
class ToggleGroup;
struct PointerEvent;

}  // namespace Engine
