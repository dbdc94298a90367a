#pragma once
namespace engine {
class TextBlock {};
}  // namespace engine
