// The texts of the shaders. Only the sources of this folder use it.
#pragma once

namespace engine {

extern const char* const kShapePlace;
extern const char* const kShapeVertexShader;
extern const char* const kFragmentHead;
extern const char* const kPlainPaint;
extern const char* const kShapeFragmentShader;
extern const char* const kDepthVertexShader;
extern const char* const kDepthFragmentShader;
extern const char* const kCutDepthFragmentShader;  // for textures with holes
extern const char* const kFlatVertexShader;
extern const char* const kFlatFragmentShader;
extern const char* const kSkyVertexShader;
extern const char* const kSkyFragmentShader;
extern const char* const kWholeFrameVertexShader;
extern const char* const kSurroundingsFragmentShader;
extern const char* const kBloomFragmentShader;

}  // namespace engine
