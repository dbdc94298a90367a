#include "engine/picture/PostProcessing.h"

namespace engine {
REGISTER_CLASS(PostProcessing)
}
