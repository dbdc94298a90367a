/*
 * Makes Sun known by name; the class only holds settings.
 */
#include "engine/picture/Sun.h"

namespace engine {
REGISTER_CLASS(Sun)
}
