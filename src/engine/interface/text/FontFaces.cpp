/*
 * Gives each distinct font shape a small number and makes cairo fonts of any size from it. Find
 * turns a Pango font into that number, which IsColored and Scale then take. The numbers are
 * positions in one list that only grows while the program runs, so they stay valid and may be used
 * in keys. Nothing locks the list, so calls must not overlap between threads.
 */
#include "engine/interface/text/FontFaces.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-font.h>

namespace engine {

namespace {

struct Face {
    // A reference of its own, given back by ~Faces.
    cairo_font_face_t* Font;
    cairo_matrix_t Shape;  // slants and the like, for a size of 1
    bool IsColored;
};

// A number in ByFile is the position in All, so both must grow together and nothing may be removed
// from the middle.
struct Faces {
    std::vector<Face> All;
    std::unordered_map<std::string, uint16_t> ByFile;
    ~Faces() {
        for (const Face& face : All) cairo_font_face_destroy(face.Font);
    }
};

Faces& Known() {
    static Faces faces;
    return faces;
}

/// Everything that makes two fonts draw different shapes, other than the size.
std::string Identify(FcPattern* pattern) {
    // Looks like "A.ttf|0bi": file, index within the file, then marks for emboldened and slanted,
    // then any variations. The size is left out so that all sizes share one face.
    std::string key;
    FcChar8* file = nullptr;
    if (FcPatternGetString(pattern, FC_FILE, 0, &file) == FcResultMatch) key = reinterpret_cast<const char*>(file);
    // Fontconfig leaves the value alone when the pattern lacks the property, so these defaults
    // hold.
    int index = 0;
    FcPatternGetInteger(pattern, FC_INDEX, 0, &index);
    FcBool isEmboldened = FcFalse;
    FcPatternGetBool(pattern, FC_EMBOLDEN, 0, &isEmboldened);
    FcMatrix* matrix = nullptr;
    const bool isSlanted = FcPatternGetMatrix(pattern, FC_MATRIX, 0, &matrix) == FcResultMatch && matrix->xy != 0;
    key += '|' + std::to_string(index) + (isEmboldened ? "b" : "") + (isSlanted ? "i" : "");
    FcChar8* variations = nullptr;
    if (FcPatternGetString(pattern, FC_FONT_VARIATIONS, 0, &variations) == FcResultMatch) {
        key += reinterpret_cast<const char*>(variations);
    }
    return key;
}

}  // namespace

uint16_t FontFaces::Find(PangoFont* font) {
    // Each font remembers its face, since this is asked for every stretch of every text.
    static const GQuark remembered = g_quark_from_static_string("cinderhold-face");
    // Stored one higher than the number, because null means that this font wasn't looked up yet:
    // face 0 is kept as 1.
    if (void* face = g_object_get_qdata(G_OBJECT(font), remembered))
        return static_cast<uint16_t>(GPOINTER_TO_UINT(face) - 1);

    Faces& faces = Known();
    FcPattern* pattern = pango_fc_font_get_pattern(PANGO_FC_FONT(font));
    // The present length of All becomes the number, so a new entry must be followed by exactly one
    // push_back.
    const auto [entry, isNew] = faces.ByFile.try_emplace(Identify(pattern), static_cast<uint16_t>(faces.All.size()));
    if (isNew) {
        cairo_scaled_font_t* scaled = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
        FcBool isColored = FcFalse;
        FcPatternGetBool(pattern, FC_COLOR, 0, &isColored);
        // The scaled font belongs to Pango and may go away with it; the extra reference keeps the
        // face alive.
        Face face{cairo_font_face_reference(cairo_scaled_font_get_font_face(scaled)), {}, isColored != FcFalse};
        cairo_scaled_font_get_font_matrix(scaled, &face.Shape);
        // Divides the size out of the matrix: 20, 4, 20 for xx, xy, yy becomes 1, 0.2, 1, which
        // keeps the slant. A zero would break the division.
        const double size = face.Shape.yy != 0 ? face.Shape.yy : 1;
        for (double* value : {&face.Shape.xx, &face.Shape.yx, &face.Shape.xy, &face.Shape.yy}) *value /= size;
        faces.All.push_back(face);
    }
    g_object_set_qdata(G_OBJECT(font), remembered, GUINT_TO_POINTER(entry->second + 1u));
    return entry->second;
}

// A number that Find never gave makes at() throw, here as in Scale.
bool FontFaces::IsColored(uint16_t face) { return Known().All.at(face).IsColored; }

cairo_scaled_font_t* FontFaces::Scale(uint16_t face, float pixels) {
    const Face& known = Known().All.at(face);
    cairo_matrix_t size = known.Shape;
    // The reverse of the division in Find: a shape for size 1 becomes one for this many pixels.
    for (double* value : {&size.xx, &size.yx, &size.xy, &size.yy}) *value *= pixels;
    cairo_matrix_t identity;
    cairo_matrix_init_identity(&identity);
    cairo_font_options_t* options = cairo_font_options_create();
    // Hinting would bend the outlines to the pixel grid differently at each size; without it they
    // keep their proportions when a picture is stretched.
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    // Gray gives one coverage value per pixel instead of one for each subpixel.
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    cairo_scaled_font_t* scaled = cairo_scaled_font_create(known.Font, &size, &identity, options);
    // The scaled font has its own copy of the options.
    cairo_font_options_destroy(options);
    return scaled;
}

}  // namespace engine
