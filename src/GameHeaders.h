// Precompiled for the game and its tests: headers that most sources need and that seldom change. Only those
// of the engine and of core, which everybody may use. Sources still include what they need themselves.
#pragma once

#include "StandardHeaders.h"
#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "core/Signal.h"
#include "core/TMonoSingleton.h"
#include "core/TSingleton.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Math.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Task.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/scene/Wait.h"
